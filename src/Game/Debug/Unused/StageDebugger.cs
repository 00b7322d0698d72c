namespace Orvel.Racing.Debug;

/// <summary>Holds a developer's settings for a stage, but doesn't apply them.</summary>
public sealed partial class StageDebugger : Component
{
    [Copied] public Stage? m_Stage;
    [Copied] public bool m_IsStagePaused;
    [Copied] public float m_StageDeltaTimeMultiplier = Stage.DEFAULT_DELTA_TIME_MULTIPLIER;
}
