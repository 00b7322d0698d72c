using Orvel.UI.Components;

namespace Orvel.Racing.Builder;

/// <summary>A race button with a meter of the track's length, which turns ready when the meter is full.</summary>
public sealed partial class RaceStartButtonController : Behaviour
{
    public const string START_RACE_BUTTON_OFF = "RaceButton_OFF";
    public const string START_RACE_BUTTON_ON = "RaceButton_ON";
    public const string START_RACE_ICON_OFF = "RaceIcon_OFF";
    public const string START_RACE_ICON_ON = "RaceIcon_ON";
    public const float GLOW_MAX_RATIO = 1f;
    public const float GLOW_MIN_RATIO = 0f;
    public const float TRACK_LENGTH_MAX_RATIO = 1f;
    public const float INITIAL_PULSE_SCALE = 150f;
    public const float END_PULSE_SCALE = 700f;

    /// <summary>The meter.</summary>
    [Copied] public TrackLengthIndicator m_TrackLengthIndicator = null!;

    [Copied] public UIButton m_RaceStartButton = null!;

    /// <summary>The glows while the meter fills, the flash when it is full, and the ring that then spreads.</summary>
    [Copied] public Renderer m_GreenGlow = null!, m_PinkGlow = null!, m_WhiteGlow = null!, m_PulseEffect = null!;

    private Material? m_GreenGlowDuplicateMaterial, m_PinkGlowDuplicateMaterial, m_WhiteGlowDuplicateMaterial, m_PulseEffectDuplicateMaterial;
    private Tween m_TrackLengthTweener, m_GlowEffectTweener;
    private TweenSequence m_ButtonScaleSequence;
    private StageElementsAccessor? m_StageElementsAccessor;
    private float m_CurrentTrackRatio, m_CurrentGlowRatio;

    public void Initialize(StageElementsAccessor stageElementsAccessor)
    {
        m_StageElementsAccessor = stageElementsAccessor;
        m_TrackLengthIndicator.Initialize();
        m_GreenGlowDuplicateMaterial = UnseenCopy(m_GreenGlow);
        m_PinkGlowDuplicateMaterial = UnseenCopy(m_PinkGlow);
        m_WhiteGlowDuplicateMaterial = UnseenCopy(m_WhiteGlow);
        m_PulseEffectDuplicateMaterial = UnseenCopy(m_PulseEffect);
        stageElementsAccessor.RaceConfigurationManager.OnRaceConfigurationUpdated += OnTrackConfigurationChanged;
        m_RaceStartButton.SetEnabled(false);
    }

    public void CleanUp()
    {
        if (m_StageElementsAccessor?.RaceConfigurationManager is { } race) race.OnRaceConfigurationUpdated -= OnTrackConfigurationChanged;
        m_StageElementsAccessor = null;
        m_TrackLengthIndicator.CleanUp();
        Tweens.KillAllOf(this);
        m_GreenGlowDuplicateMaterial?.Destroy();
        m_PinkGlowDuplicateMaterial?.Destroy();
        m_WhiteGlowDuplicateMaterial?.Destroy();
        m_PulseEffectDuplicateMaterial?.Destroy();
    }

    public void OnTrackConfigurationChanged()
    {
        var race = m_StageElementsAccessor!.RaceConfigurationManager;
        var target = race.IsRaceValid || race.IsTrackLooping ? TRACK_LENGTH_MAX_RATIO : race.ValidRacePath?.PathLength ?? 0f;
        if (target > m_CurrentTrackRatio) IncreaseRatio(target);
        else if (target < m_CurrentTrackRatio) DecreaseRatio(target);
        else PlaceFinishLine();
    }

    public void IncreaseRatio(float ratio)
    {
        SetTrackLengthRatioTarget(ratio);
        StartGlowEffect(GLOW_MAX_RATIO);
    }

    public void DecreaseRatio(float ratio)
    {
        if (m_CurrentTrackRatio == TRACK_LENGTH_MAX_RATIO) TransitionToUnreadyState();
        SetTrackLengthRatioTarget(ratio);
    }

    public void SetTrackLengthRatioTarget(float targetRatio)
    {
        m_TrackLengthTweener.Kill();
        m_TrackLengthTweener = Tweens.Value(m_CurrentTrackRatio, targetRatio, MathF.Abs(targetRatio - m_CurrentTrackRatio), ShowRatio)
            .Of(this).Ease(Ease.InSine).Done(OnTrackLengthRatioTweenCompleted);
    }

    public void StartGlowEffect(float targetRatio)
    {
        m_GlowEffectTweener.Kill();
        m_GlowEffectTweener = Tweens.Value(m_CurrentGlowRatio, targetRatio, 0.25f, ShowGlow).Of(this);
    }

    public void TransitionToReadyState()
    {
        m_PulseEffect.Transform.LocalScale = new Vector3(INITIAL_PULSE_SCALE, INITIAL_PULSE_SCALE, 1f);
        Swap(true, 0.75f, 1.15f)
            .Insert(0f, m_WhiteGlowDuplicateMaterial!.FadeTo(1f, 0.3f).Ease(Ease.InOutCirc).Loop(2, LoopKind.BackAndForth))
            .Insert(0f, m_PulseEffect.Transform.ScaleTo(END_PULSE_SCALE, 0.4f).Ease(Ease.Linear))
            .Insert(0f, m_PulseEffectDuplicateMaterial!.FadeTo(1f, 0.15f).Ease(Ease.Linear))
            .Insert(0.25f, m_PulseEffectDuplicateMaterial!.FadeTo(0f, 0.15f).Ease(Ease.Linear));
    }

    public void TransitionToUnreadyState()
    {
        StartGlowEffect(GLOW_MIN_RATIO);
        Swap(false, 1.35f, 1f)
            .Insert(0f, m_PulseEffect.Transform.ScaleTo(END_PULSE_SCALE, 0.15f).Ease(Ease.Linear))
            .Insert(0f, m_PulseEffectDuplicateMaterial!.FadeTo(0f, 0.15f).Ease(Ease.Linear))
            .Insert(0.1f, m_WhiteGlowDuplicateMaterial!.FadeTo(0f, 0.1f).Ease(Ease.OutExpo));
    }

    public void CompleteAllTweens()
    {
        m_TrackLengthTweener.Kill(complete: true);
        m_GlowEffectTweener.Kill(complete: true);
        m_ButtonScaleSequence.Kill(complete: true);
    }

    private static Material UnseenCopy(Renderer renderer)
    {
        var copy = renderer.SharedMaterial!.Clone();
        copy.Color = copy.Color.WithAlpha(0f);
        return renderer.SharedMaterial = copy;
    }

    private TweenSequence Swap(bool isReady, float scaleBefore, float scaleAfter)
    {
        m_RaceStartButton.SetEnabled(isReady);
        PlaceFinishLine();
        m_ButtonScaleSequence.Kill();
        return m_ButtonScaleSequence = new TweenSequence().Of(this)
            .Append(m_RaceStartButton.Transform.ScaleTo(scaleBefore, 0.1f).Ease(Ease.OutCirc))
            .Call(() => ShowSprites(isReady))
            .Append(m_RaceStartButton.Transform.ScaleTo(scaleAfter, 0.25f).Ease(Ease.OutBack));
    }

    private void ShowSprites(bool isReady)
    {
        var face = m_RaceStartButton.ButtonUpSpriteName = m_RaceStartButton.ButtonDownSpriteName =
            isReady ? START_RACE_BUTTON_ON : START_RACE_BUTTON_OFF;
        m_RaceStartButton.SwitchSprite(face);
        m_RaceStartButton.SwitchIconSprite(isReady ? START_RACE_ICON_ON : START_RACE_ICON_OFF);
    }

    private void ShowRatio(float ratio) => m_TrackLengthIndicator.SetRatio(m_CurrentTrackRatio = ratio);

    private void ShowGlow(float ratio)
    {
        m_CurrentGlowRatio = ratio;
        m_PinkGlowDuplicateMaterial!.Color = m_PinkGlowDuplicateMaterial.Color.WithAlpha(ratio);
        m_GreenGlowDuplicateMaterial!.Color = m_GreenGlowDuplicateMaterial.Color.WithAlpha(ratio);
    }

    private void OnTrackLengthRatioTweenCompleted()
    {
        if (m_CurrentTrackRatio < TRACK_LENGTH_MAX_RATIO) StartGlowEffect(GLOW_MIN_RATIO);
        else TransitionToReadyState();
    }

    private void PlaceFinishLine() => m_StageElementsAccessor?.FinishLineManager.TryPlaceFinishLineAccordingToRaceConfiguration(false);
}
