namespace Orvel.Racing.Builder;

/// <summary>One tray as it is authored; <see cref="TrayData"/> tells what the flags do.</summary>
[Record]
public sealed partial class GridTrayMappingEntry
{
    public eGridTrayType m_TrayType;
    public eTrayTemplateID m_TrayTemplateID;
    public bool m_IsLoopable;
    public bool m_SnapTrayItems;

    /// <summary>The item that is in the middle when the tray first opens; -1 for whichever lies there.</summary>
    public int m_FirstChosenIndex = -1;
    public bool m_ShowTraySelector;
    public bool m_ItemContainerIsDraggable = true;
    public bool m_IgnoreShapeCompatibility;
    public bool m_FirstItemAtBegin = true;
    public bool m_CollapseTrayOnObjectDraggedOut = true;
    public List<string> m_ItemIds = [];
}
