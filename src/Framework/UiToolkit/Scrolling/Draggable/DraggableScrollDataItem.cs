namespace Orvel.UI.Scrollers.Draggable;

/// <summary>An item that can be pulled out of its list.</summary>
public partial class DraggableScrollDataItem : ScrollDataItem
{
    [Copied] public bool IsDraggable = true;
}
