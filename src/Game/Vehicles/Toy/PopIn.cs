namespace Orvel.Racing.Vehicles;

/// <summary>Bounces in whenever its object is switched on, as a mod does on its car.</summary>
public sealed partial class PopIn : Behaviour
{
    /// <summary>How long it takes.</summary>
    [Copied] public float m_Seconds = 0.35f;

    /// <summary>The share of its size at which it begins.</summary>
    [Copied] public float m_From = 0.2f;

    private Tween _growing;

    protected override void OnEnable()
    {
        Transform.LocalScale = new Vector3(m_From);
        _growing = Transform.ScaleTo(1f, m_Seconds).Ease(Ease.OutBack);
    }

    protected override void OnDisable() => _growing.Kill(complete: true);
}
