namespace Orvel.Racing.Builder;

/// <summary>Keeps the rail as high as the tabs that the lessons have brought so far.</summary>
public sealed partial class TrayTabRail : Behaviour
{
    /// <summary>Has the tabs, from the bottom up.</summary>
    [Copied] public TrayTabPanel m_Panel = null!;

    /// <summary>The rail's height in its parent while that tab is the top one.</summary>
    [Copied] public List<float> m_Heights = [];

    /// <summary>Units a second by which it rises behind a new tab.</summary>
    [Copied] public float m_RisingSpeed = 700f;

    protected override void OnFrame()
    {
        var top = m_Panel.m_TrayTabs.Count - 1;
        while (top > 0 && !m_Panel.m_TrayTabs[top].SceneObject.IsActive) top--;
        var place = Transform.LocalPosition;
        if (place.Y != m_Heights[top]) Transform.LocalPosition = place.WithY(MathF.Min(m_Heights[top], place.Y + m_RisingSpeed * Clock.Delta));
    }
}
