namespace Orvel.Racing.Grids;

/// <summary>The template of something that grows on a ground, and how often it does beside the others.</summary>
public readonly record struct WeightedDecorationAsset(AssetVisual m_DecorationAsset, float m_Weight);
