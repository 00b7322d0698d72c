namespace Orvel.Racing.Grids;

/// <summary>Spins a part about its own axes.</summary>
public partial class RotationAnimation : AnimationComponent
{
    /// <summary>In degrees a second.</summary>
    [Copied] public Vector3 m_TurnSpeed;

    protected override void UpdateAnimation(float deltaTime) => m_AnimationAnchor.Rotate(m_TurnSpeed * deltaTime);
}
