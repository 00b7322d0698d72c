namespace Orvel.Racing.Builder;

/// <summary>How an item lies in its tray, and what comes of it when it is pulled out.</summary>
[Record]
public sealed partial class TrayItemData
{
    /// <summary>Also the id of its picture and of its reward.</summary>
    public string ItemId = "";

    public eTetrisStyleShape Shape;

    /// <summary>A car lies in the tray once for each of these that is won.</summary>
    public string[]? Skins;

    /// <summary>The grid object that is pulled out; empty for the one with the item's own id.</summary>
    public string GridObjectItemId = "";

    /// <summary>How that object is turned at first, in degrees.</summary>
    public float GridObjectRotation;

    /// <summary>Never lies in a tray.</summary>
    public bool m_IsExcluded;

    public eHazardType HazardType;

    /// <summary>The size of what can be touched, in units; zero for that of the shape.</summary>
    public Vector3 m_TrayCollider;

    /// <summary>The id of the grid object that is pulled out.</summary>
    public string ObjectId => string.IsNullOrEmpty(GridObjectItemId) ? ItemId : GridObjectItemId;
}
