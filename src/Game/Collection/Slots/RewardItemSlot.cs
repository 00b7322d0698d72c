using Orvel.Assets;

namespace Orvel.Racing.Collection;

/// <summary>The slot of a mod; its popup shows the mod on its car.</summary>
public sealed class RewardItemSlot : GenericSlot<RewardItemVisual>
{
    protected override IAssetHandle<RewardItemVisual> CreateAssetHandle() => AssetLoader.Instance.LoadRewardVisual(m_ItemId);

    protected override void GetPopupParameters(Dictionary<string, object?> parameters)
    {
        base.GetPopupParameters(parameters);
        parameters[CollectionHelper.PARAM_ITEM_ID] = m_Owner.ToString();
        parameters[CollectionHelper.PARAM_REWARD_ID] = m_ItemId;
    }
}
