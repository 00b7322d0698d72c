using Orvel.Gameplay.Tracks;

namespace Orvel.Racing.Grids;

/// <summary>The look of a grid object, or a part of it: a model that is loaded in the tiers that suit the mode and the device.</summary>
public partial class Decoration : GridObjectComponent
{
    /// <summary>The model in its tiers.</summary>
    [Copied] public TieredAssetLink m_AssetLink;

    /// <summary>The tiers are levels of detail, chosen by distance; otherwise they add details to one model.</summary>
    [Copied] public bool m_LODTiers;

    private readonly List<UVScroller> m_UVScrollers = [];

    /// <summary>Raised once; ask <see cref="IsLoaded"/> first.</summary>
    [UniqueListeners] public partial event Action OnAllAssetsLoaded;

    public bool IsLoaded => Visuals.IsLoaded;

    /// <summary>The tier whose visuals are being attached, or were last.</summary>
    protected TrackDefinition CurrentDefinition { get; private set; }

    public override void UpdateComponent(float deltaTime)
    {
        foreach (var scroller in m_UVScrollers) scroller.UpdateScrolling(deltaTime);
    }

    protected override void GetAssetRequests()
    {
        base.GetAssetRequests();
        m_UVScrollers.Clear();
        RequestVisual(m_AssetLink, m_LODTiers);
    }

    protected override void OnAssetVisualLoaded()
    {
        base.OnAssetVisualLoaded();
        if (m_LODTiers) AddToLODMapper();
        OVUtilities.FireCallback(ref m_OnAllAssetsLoaded);
    }

    protected override void OnAssetVisualLoaded(TrackDefinition tier)
    {
        CurrentDefinition = tier;
        base.OnAssetVisualLoaded(tier);
    }

    protected override void OnAssetVisualLoaded(AssetVisual visual)
    {
        m_UVScrollers.AddRange(visual.GetAllAssetsOfType<UVScroller>());
        if (!m_LODTiers) ApplyOptimizers(visual);
        base.OnAssetVisualLoaded(visual);
    }
}
