namespace Orvel.Racing.TrackPieces;

/// <summary>The lamps of the start's arch, which come on in three steps.</summary>
public sealed partial class StartPieceArchLightsHandler : StartPieceHandler
{
    [Copied] public SceneObject m_Step1VisualContainer = null!;

    [Copied] public SceneObject m_Step2VisualContainer = null!;

    [Copied] public SceneObject m_Step3VisualContainer = null!;

    /// <summary>In seconds.</summary>
    [Copied] public float m_DelayBetweenSequenceSteps = 0.25f;

    private TweenSequence m_RaceingModeIntroSequence;

    public override void Initialize(StageElementsAccessor? stageElementAccessor)
    {
        base.Initialize(stageElementAccessor);
        ShowSteps(InBuilderMode ? 3 : 0);
    }

    public override void CleanUp()
    {
        base.CleanUp();
        m_RaceingModeIntroSequence.Kill();
    }

    public void PrepareForIntroSequence() => ShowSteps(0);

    public void PlayRaceModeIntroSequence()
    {
        if (InBuilderMode) return;
        m_RaceingModeIntroSequence.Kill();
        m_RaceingModeIntroSequence = new TweenSequence().Of(this).Call(() => ShowSteps(1))
            .Wait(m_DelayBetweenSequenceSteps).Call(() => ShowSteps(2))
            .Wait(m_DelayBetweenSequenceSteps).Call(() => ShowSteps(3));
    }

    private void ShowSteps(int count)
    {
        m_Step1VisualContainer.SetActive(count >= 1);
        m_Step2VisualContainer.SetActive(count >= 2);
        m_Step3VisualContainer.SetActive(count >= 3);
    }
}
