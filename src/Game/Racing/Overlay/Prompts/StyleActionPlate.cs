namespace Orvel.Racing.Races;

/// <summary>
/// The plate on which a stunt's name and points lie. It grows and shrinks together with them. When another name follows, it stays and only changes
/// its width.
/// </summary>
public sealed partial class StyleActionPlate : Component
{
    [Copied] public SpriteRenderer m_Face = null!;

    /// <summary>Seconds in which the plate grows, shrinks or changes its width.</summary>
    [Copied] public float m_Duration = 0.2f;

    /// <summary>How far each end of the plate reaches beyond the centre of what lies there, in units.</summary>
    [Copied] public float m_Overhang = 49f;

    private Tween m_Growth;
    private Tween m_Widening;

    private Vector2 Size => m_Face.Size ?? Vector2.Zero;

    public void HideAtOnce()
    {
        Stop();
        Transform.LocalScale = Vector3.Zero;
    }

    /// <param name="reach">Distance between the centres of what lies at the ends of the plate, in units.</param>
    public void Show(float reach)
    {
        var width = reach + 2f * m_Overhang;
        Stop();
        if (Transform.LocalScale.X > 0f) m_Widening = Tweens.Value(this, Size.X, width, m_Duration, static (plate, now) => plate.SetWidth(now));
        else SetWidth(width);
        m_Growth = Transform.ScaleTo(1f, m_Duration).Ease(Ease.OutBack);
    }

    public void Hide()
    {
        Stop();
        m_Growth = Transform.ScaleTo(0f, m_Duration).Ease(Ease.InBack);
    }

    protected override void OnDestroy() => Stop();

    private void SetWidth(float width) => m_Face.Size = Size with { X = width };

    private void Stop()
    {
        m_Growth.Kill();
        m_Widening.Kill();
    }
}
