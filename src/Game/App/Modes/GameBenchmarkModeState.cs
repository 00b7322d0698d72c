namespace Orvel.Racing.Core;

/// <summary>The mode that measures how fast this computer draws.</summary>
public sealed class GameBenchmarkModeState : GameState
{
    public override void StartState()
    {
        base.StartState();
        if (!TierManager.IsInstanceNull) m_LODSetting.SetLevels(TierManager.Instance.GetBuilderModeMeshDefinitions());
        CurrentGameContext!.GetBenchmarkModeContext()!.SetState(eBenchmarkModeID.INITIALIZATION);
    }
}
