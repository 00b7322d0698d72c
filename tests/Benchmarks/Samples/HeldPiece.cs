using Orvel.TouchInput;

namespace Orvel.Benchmarks;

/// <summary>A finger on the piece that continues the start of a full board. It speaks to the selection machine directly, so that nothing else is timed.</summary>
internal sealed class HeldPiece
{
    private readonly GridObjectManager _objects;
    private readonly GridObject _piece;
    private readonly Camera _camera;

    public HeldPiece(FullBoard board)
    {
        var builder = board.Elements.GameStateManager.BuilderModeContext!;
        builder.m_GridPainter.StopPainting();
        new HeadlessHost(GameEngine.Current).RunSeconds(6f);
        (_objects, _camera) = (board.Elements.GridObjectManager, builder.BuilderModeCameraController.m_MainCamera);
        _piece = board.Elements.GridHandler.GetGridObjectAtWorldPosition(new Vector3(0f, 0f, 4f))!.GetContainerGridObject();
    }

    public void PickUp()
    {
        _piece.m_TouchHandler.OnTouchBegan(TouchAt(0f, 4f, FingerPhase.Began));
        _objects.m_Context.UpdateContext(0.02f);

        // Only a second touch carries it.
        _piece.m_TouchHandler.OnTouchEnded(TouchAt(0f, 4f, FingerPhase.Ended));
        _objects.m_Context.UpdateContext(0.02f);
        _piece.m_TouchHandler.OnTouchBegan(TouchAt(0f, 4f, FingerPhase.Began));
        _objects.m_Context.UpdateContext(0.02f);
    }

    public void MoveTo(float column, float row)
    {
        _piece.m_TouchHandler.OnTouchMoved(TouchAt(column, row, FingerPhase.Moved));
        _objects.m_Context.UpdateContext(0.02f);
    }

    /// <summary>Back where it lay, with the late call in which the sparks are counted.</summary>
    public void Drop()
    {
        MoveTo(0f, 4f);
        _piece.m_TouchHandler.OnTouchEnded(TouchAt(0f, 4f, FingerPhase.Ended));
        _objects.m_Context.UpdateContext(0.02f);
        _piece.StageElementsAccessor.GameStateManager.LateUpdateManager(0.02f);
        if (!_piece.IsAttachedToGrid || !_piece.StageElementsAccessor.RaceConfigurationManager.IsRaceValid) throw new InvalidOperationException("The piece didn't join the start.");
    }

    private TouchEvent TouchAt(float column, float row, FingerPhase phase) =>
        new(0, _camera.WorldToScreen(new Vector3(column, 0.5f, row)).XY(), Vector2.Zero, 0.02f, 1, phase);
}
