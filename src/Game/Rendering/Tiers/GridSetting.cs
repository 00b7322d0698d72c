namespace Orvel.Racing.Rendering;

/// <summary>How much a board may hold; −1 is no limit.</summary>
public sealed class GridSetting : TierSetting
{
    public int m_MaxDecorations = -1;

    public int m_MaxGridObjectInstanceMultiplier = -1;
}
