namespace Orvel.Racing.RacePayoff;

/// <summary>The points that are still missing.</summary>
public sealed partial class RequiredPointsIndicator : Component
{
    [Copied] public TextMesh? m_Value;

    public int Value { set => Labels.Write(m_Value, $"{Math.Max(value, 0)} SP"); }
}
