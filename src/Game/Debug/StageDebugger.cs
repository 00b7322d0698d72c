namespace Orvel.Racing.Debug;

/// <summary>A developer's notes on how a stage should run; nothing applies them.</summary>
public sealed partial class StageDebugger : Component
{
    [Copied] public Stage? m_Stage;
    [Copied] public bool m_IsStagePaused;
    [Copied] public float m_StageDeltaTimeMultiplier = Stage.DEFAULT_DELTA_TIME_MULTIPLIER;
}
