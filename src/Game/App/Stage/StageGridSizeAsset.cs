using Orvel.Platforms;

namespace Orvel.Racing.Core;

/// <summary>How large the grid is, by the shape of the picture.</summary>
public sealed partial class StageGridSizeAsset : DataAsset
{
    /// <summary>Asked first; the first entry that fits counts.</summary>
    [Copied] public List<DeviceRatioGridSize> m_DeviceRatioGridSizeList = [];

    /// <summary>Asked when no ratio fits.</summary>
    [Copied] public List<DeviceTypeGridSize> m_DeviceTypeGridSizeList = [];

    /// <summary>Scales the tiles; there are fewer of them in turn.</summary>
    [Copied] public float m_TileSizeMultiplier = 1f;

    /// <summary>The piece on which races begin.</summary>
    [Copied] public string m_RaceStartItemID = "RaceStart";

    /// <summary>Gives the grid its size; without an entry for this picture it keeps the one it has.</summary>
    public void ResizeGrid(Grid grid)
    {
        var sizes = m_DeviceRatioGridSizeList.Find(entry => entry.m_ScreenRatio == DeviceInfo.ScreenRatio)?.m_TierGridSize
            ?? m_DeviceTypeGridSizeList.Find(entry => entry.m_DeviceType == DeviceInfo.DeviceType)?.m_TierGridSize;
        if (sizes?.m_HighEndGridSize is not { } size) return;
        grid.m_Attributes.m_GridWidth = (int)MathF.Ceiling(size.m_GridWidth / m_TileSizeMultiplier);
        grid.m_Attributes.m_GridDepth = (int)MathF.Ceiling(size.m_GridDepth / m_TileSizeMultiplier);
        grid.m_Attributes.m_GridHeight = size.m_GridHeight;
    }

    /// <summary>Width and depth in tiles, height in levels.</summary>
    public readonly record struct GridSize(int m_GridWidth, int m_GridHeight, int m_GridDepth);

    /// <summary>Only the high-end size is used: a saved track must fit at every quality.</summary>
    public sealed record TierGridSize(GridSize m_LowEndGridSize, GridSize m_MidEndGridSize, GridSize m_HighEndGridSize);

    public sealed record DeviceTypeGridSize(DeviceInfo.eDeviceType m_DeviceType, TierGridSize m_TierGridSize);

    public sealed record DeviceRatioGridSize(DeviceInfo.eScreenRatio m_ScreenRatio, TierGridSize m_TierGridSize);
}
