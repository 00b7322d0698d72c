namespace Orvel.Racing.Core;

/// <summary>A light of the stage whose colour can fade.</summary>
public sealed partial class StageLight : Component
{
    [Copied] public SunLight m_Light = null!;

    private Tween m_LightColorTweener;
    private Color m_CurrentLightColor;
    private Color m_TargetLightColor;

    public void Initialize() => m_CurrentLightColor = m_Light.Color;

    public void SetLightColor(Color target, float duration)
    {
        m_LightColorTweener.Kill();
        m_CurrentLightColor = m_Light.Color;
        m_TargetLightColor = target;
        if (duration == 0f) m_Light.Color = target;
        else m_LightColorTweener = Tweens.Value(this, 0f, 1f, duration, static (light, ratio) => light.Blend(ratio)).Ease(Ease.Linear);
    }

    public void CleanUp() => m_LightColorTweener.Kill();

    private void Blend(float ratio) => m_Light.Color = Color.Lerp(m_CurrentLightColor, m_TargetLightColor, Numbers.Clamp01(ratio));
}
