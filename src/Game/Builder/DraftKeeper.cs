using Orvel.TouchInput;

namespace Orvel.Racing.Builder;

/// <summary>Has a draft of the board kept soon after a child has done something to it, and never while something is held.</summary>
internal sealed class DraftKeeper
{
    /// <summary>Seconds from the first touch, or the first painted tile, that isn't kept yet.</summary>
    private const float Delay = 3f;

    private BuilderModeContext? _builder;
    private float? _due;

    public void Initialize(BuilderModeContext builder)
    {
        _builder = builder;
        TouchManager.Instance.OnTouchEnded += OnTouchEnded;

        // A stroke may go on for minutes.
        builder.m_GridPainter.OnDrawing += ExpectChange;
        builder.m_GridRoadPainter.OnDrawing += ExpectChange;
    }

    public void Update(float deltaTime)
    {
        if (_builder is not { IsBuilding: true } || (_due -= deltaTime) is not <= 0f || TrackDraft.IsBeingWritten) return;
        if (_builder.StageElementsAccessor is not { GridObjectManager: var board } stage || !IsAtRest(board)) return;
        if (_builder.m_HintManager.m_DragHint.IsPainting) return;
        _due = null;

        // What was blown up is gone, and the track that lies on the disk stays until another one takes its place.
        if (board.IsEmptyMap()) TrackDraft.Discard();
        else TrackDraft.Keep(stage.Stage, _builder.Slot);
    }

    /// <summary>Who leaves the board without saving means to, but for the end of the program: that has saved it, or couldn't.</summary>
    public void CleanUp()
    {
        _builder?.m_GridPainter.OnDrawing -= ExpectChange;
        _builder?.m_GridRoadPainter.OnDrawing -= ExpectChange;
        _builder = null;
        if (!GameEngine.Current.IsQuitting) TrackDraft.Discard();
        if (!TouchManager.IsInstanceNull) TouchManager.Instance.OnTouchEnded -= OnTouchEnded;
    }

    // A start that the board has refused is on its way back.
    private static bool IsAtRest(GridObjectManager board) =>
        board is { SelectedGridObject: null, m_Context.IsSettling: false } && board.GetStartPiece() is not { IsAttachedToGrid: false };

    private void OnTouchEnded(TouchEvent touch) => ExpectChange();

    private void ExpectChange() => _due ??= Delay;
}
