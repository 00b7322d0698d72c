using Orvel.Assets;

namespace Orvel.Racing.Collection;

/// <summary>The slot of a piece or decoration.</summary>
public class TrayItemSlot : GenericSlot<TrayItemVisual>
{
    protected override IAssetHandle<TrayItemVisual> CreateAssetHandle() => AssetLoader.Instance.LoadTrayItemVisual(m_ItemId);

    protected override void OnVisualLoaded()
    {
        m_ItemVisual!.Initialize(m_SkinId, m_RenderQueueOffset, null!);
        CollectionHelper.ResetTrayItemTransform(m_ItemVisual);
    }
}
