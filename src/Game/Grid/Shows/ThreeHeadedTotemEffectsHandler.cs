namespace Orvel.Racing.Grids;

/// <summary>A totem whose upper heads shake, and rest.</summary>
public sealed partial class ThreeHeadedTotemEffectsHandler : LoopingEffectsHandler
{
    public const float VIBRATION_DURATION = 2f;
    public const float IDLE_DURATION = 3f;

    private const float Degrees = 5f, SwingsASecond = 5f;

    [Copied] public Transform? m_MiddleHeadTransform;

    [Copied] public Transform? m_TopHeadTransform;

    protected override bool CanPlay => m_MiddleHeadTransform.Exists() && m_TopHeadTransform.Exists();

    protected override TweenSequence Compose(TweenSequence show) =>
        show.Append(Shake(m_MiddleHeadTransform!)).Join(Shake(m_TopHeadTransform!)).Wait(IDLE_DURATION);

    private static Tween Shake(Transform head) => head.ShakeRotation(new Vector3(Degrees), VIBRATION_DURATION, SwingsASecond);
}
