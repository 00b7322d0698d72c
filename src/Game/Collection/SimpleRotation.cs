namespace Orvel.Racing.Collection;

/// <summary>Spins its object evenly.</summary>
public sealed partial class SimpleRotation : Behaviour
{
    /// <summary>In degrees a second.</summary>
    [Copied] public Vector3 m_TurnSpeed;

    protected override void OnFrame() => Transform.Rotate(m_TurnSpeed * Clock.Delta);
}
