namespace Orvel.Racing.Builder;

/// <summary>What one tray shows, and how it behaves.</summary>
public sealed class TrayData
{
    public eGridTrayType TrayType { get; set; }

    /// <summary>In the order shown.</summary>
    public List<string> ItemIds { get; } = [];

    public TetrisTrayTemplate? TrayTemplate { get; set; }

    public bool IsLoopable { get; set; }

    public bool SnapTrayItems { get; set; }

    public bool ShowTraySelector { get; set; }

    public bool ItemContainerIsDraggable { get; set; }

    /// <summary>Every item takes one cell, whatever its shape.</summary>
    public bool IgnoreShapeCompatibility { get; set; }

    public bool FirstItemAtBegin { get; set; } = true;

    /// <summary>Also what is not won yet can be taken.</summary>
    public bool IgnoreItemAvailability { get; set; }

    /// <summary>The tray slides away while a piece is held.</summary>
    public bool CollapseTrayOnObjectDraggedOut { get; set; } = true;

    public float Scale { get; set; } = 1f;

    /// <summary>No number stands for the default of the tray's type.</summary>
    public float CustomAlignmentPadding { get; set; } = float.NaN;

    /// <summary>The group that the tray showed last in its middle.</summary>
    public int LastKnownPositionIndex
    {
        get;
        set
        {
            field = value;
            LastKnownShift = 0f;
        }
    } = -1;

    /// <summary>How far to the right of the middle that group stood.</summary>
    public float LastKnownShift { get; set; }

    public void CleanUp() => ItemIds.Clear();

    /// <summary>The shape as which an item is packed here.</summary>
    public eTetrisStyleShape PackedShape(eTetrisStyleShape shape) => IgnoreShapeCompatibility ? eTetrisStyleShape.SHAPE_1x1 : shape;
}
