namespace Orvel.Racing.Core;

/// <summary>Painting began or ended.</summary>
public sealed class GridPainterEvent(GridPainterEvent.ePaintingState paintingState) : BaseGameEvent
{
    public enum ePaintingState
    {
        PAINTING_STARTED = 0,
        PAINTING_STOPPED = 1,
    }

    public ePaintingState PaintingState { get; } = paintingState;
}
