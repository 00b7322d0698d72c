namespace Orvel.Racing.TrackPieces;

/// <summary>Lets mines rise, which otherwise wait to be placed on a board.</summary>
public sealed class FloatingMinesCollectionPreviewBehaviourComponent : RepeatingCollectionPreviewBehaviourComponent
{
    protected override void OnAnyAssetVisualLoaded(List<AssetVisual> visuals)
    {
        base.OnAnyAssetVisualLoaded(visuals);
        if (!m_IsPreviewBehaviourEnabled) return;
        foreach (var visual in visuals)
            foreach (var mine in visual.GetAllAssetsOfType<FloatingMine>()) mine.ResetAnimation();
    }
}
