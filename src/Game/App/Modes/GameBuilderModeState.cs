namespace Orvel.Racing.Core;

/// <summary>The mode of building. It starts the builder once the grid and the tray are ready.</summary>
public sealed class GameBuilderModeState : GameState
{
    private BuilderModeContext? m_BuilderModeContext;

    public bool IsStateReady { get; private set; }

    private GridScrollItemController? Tray => m_BuilderModeContext?.GridTrayController?.m_GridTray.m_ScrollItemController;

    public override void StartState()
    {
        base.StartState();
        if (!TierManager.IsInstanceNull) m_LODSetting.SetLevels(TierManager.Instance.GetBuilderModeMeshDefinitions());
        m_BuilderModeContext = CurrentGameContext!.GetBuilderModeContext()!;
        Elements.GridLoader.OnMechanicsInitialized += TryStart;
        Tray!.OnPreloadComplete += TryStart;
        TryStart();
    }

    protected override void Release()
    {
        StopWaiting();
        m_BuilderModeContext = null;
    }

    private void TryStart()
    {
        if (Tray is not { IsTrayReady: true } tray || !Elements.GridLoader.AllMechanicsInitialized) return;
        StopWaiting();
        var board = Elements.GridObjectManager;
        foreach (var gridObject in (GridObject[])[.. board.SnappingGridObjects, .. board.FreeformGridObjects])
            tray.RefreshTrayItemVisual(gridObject, board.HasReachedMaxInstances(gridObject.m_ItemID));
        IsStateReady = true;
        m_BuilderModeContext!.SetState(eBuilderModeStateID.START);
    }

    private void StopWaiting()
    {
        if (m_BuilderModeContext is null) return;
        Elements.GridLoader?.OnMechanicsInitialized -= TryStart;
        Tray?.OnPreloadComplete -= TryStart;
    }
}
