using System.Linq;
using Orvel.Content.Vehicles;
using Orvel.Racing.VehicleSelection;

namespace Orvel.Content.Tests.Selection;

public sealed class CollectionTests : ChoosingTest
{
    private static BaseSlot Slot(string id) => SceneObject.Find(id)!.Get<BaseSlot>()!;

    [Fact]
    public void Every_reward_but_the_grounds_has_a_slot_and_a_tap_shakes_a_locked_one_or_opens_a_new_one()
    {
        Win("ModRazazi_BullBar");
        Open("COLLECTION");
        var slots = SceneObject.FindAll<BaseSlot>();
        var rewards = Session.RewardItemsContainer.GetAllRewardIds(item => item.m_RewardCategory != eRewardCategory.TERRAIN);
        Assert.Equal(rewards.Order(), slots.Select(slot => slot.Name).Order());

        Tap(Slot("RazaziThunder"), rest: 0.1f);
        Assert.Equal((true, "COLLECTION"), (Slot("RazaziThunder").m_ShakeEffect!.IsEnabled, OpenView));
        Assert.True(Slot("ModRazazi_BullBar").IsNew);
        Tap(Slot("ModRazazi_BullBar"));
        Assert.Equal(("COLLECTION_CAR_POPUP", BaseSlot.eState.UNLOCKED), (OpenView, Slot("ModRazazi_BullBar").CurrentState));
        Assert.Equal(eBoostType.BULL_BAR, SceneObject.FindAll<CarPopupView>()[0].CurrentSelectedPodium?.BoostModType);
        Assert.Equal(eBoostType.NONE, VehicleDefinitions.Of("Razazi").ModOf(ePlayerID.PLAYER_ONE));
        Assert.Empty(Problems);
    }

    [Fact]
    public void Every_toy_can_be_shown_in_its_popup_and_nothing_of_the_visit_stays()
    {
        Session.RewardItemsContainer.UnlockAll();
        Open("COLLECTION");
        foreach (var slot in SceneObject.FindAll<TrayItemSlot>().FindAll(slot => slot is not CarTrayItemSlot))
        {
            slot.m_PopupButton!.OnButtonFire();
            GoTo("COLLECTION_ITEM_POPUP");
            Assert.True(
                Host.RunUntil(() => SceneObject.FindAll<ItemPopupView>()[0].m_PreviewFrame.m_Renderer!.Enabled, 2f), $"{slot.Name} isn't shown");
            GoTo("COLLECTION", "CLOSE");
        }

        GoTo("MAIN_MENU", "GO_TO_MAIN_MENU");
        Assert.Empty(SceneObject.FindAll<BaseSlot>(true));
        Assert.Empty(CollectionHelper.SharedMaterials);
        Assert.Empty(Problems);
    }

    [Theory]
    [InlineData(150f, 50f, 75f, 2, 1, 0.8f)]
    [InlineData(225f, 50f, 75f, 3, 1, 0.55f)]
    [InlineData(150f, 50f, 150f, 2, 2, 0.7f)]
    [InlineData(75f, 225f, 75f, 1, 1, 1.6f / 3f)]
    public void A_toy_is_sized_by_its_footprint_and_its_height(float wide, float high, float deep, int x, int y, float scale)
    {
        var anchor = new SceneObject("Anchor").Transform;
        var model = new ModelBuilder();
        model.Box(wide, high, deep);
        Assert.Equal((x, y), CollectionHelper.AdjustAnchor(anchor, model.Build("Toy", anchor)));
        Assert.Equal(scale, anchor.LocalScale.X, 0.001f);
    }
}
