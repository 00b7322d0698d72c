using System.Linq;
using Orvel.Content.Templates;
using Orvel.Flow;

namespace Orvel.Content.Tests.Menu;

/// <summary>The button that leads to the collection, and the new toys on it.</summary>
public sealed class CollectionButtonTests : MenuTest
{
    [Fact]
    public void The_button_counts_new_toys_and_a_plain_counter_counts_mods_too()
    {
        Open(static () =>
        {
            foreach (var id in (string[])["TimesOneNHalfX1_5Loop", "ModRazazi_BullBar"])
                Session.RewardItemsContainer.SetItemUnlocked(Session.RewardItemsContainer.GetRewardItem(id)!);
        });
        var count = Machine.m_UIManager.m_CollectionButtonUIHandler.m_RewardsCounterText;
        Assert.Equal("1", count.Get<TextMesh>()!.Text);
        new SceneObject("Counter").Add<CollectionButtonCounter>().m_Counter = count;
        Host.RunFrames(2);
        Assert.Equal("2", count.Get<TextMesh>()!.Text);
    }

    [Fact]
    public void The_button_shows_new_toys_before_all_others()
    {
        Open(static () => AddTrack());
        var rewards = Session.RewardItemsContainer;
        foreach (var id in (string[])["BouncyBallRed", "TimesOneNHalfX1_5Loop"]) rewards.SetItemUnlocked(rewards.GetRewardItem(id)!);
        var shown = CollectionButtonUIHandler.GetNewestUnlockedRewards(rewards.GetAllRewards(static item => item.m_ID == "BouncyBallRed"));
        Assert.Equal(["BouncyBallRed", "TimesOneNHalfX1_5Loop"], shown);
    }

    [Fact]
    public void No_toy_on_the_button_sticks_out_through_the_settings()
    {
        Open(static () => AddTrack());
        GoTo("SETTINGS", "GO_TO_SETTINGS");
        var showcase = Machine.m_UIManager.m_CollectionButtonUIHandler;
        List<float> fronts = [];
        foreach (var toy in (string[])["TimesOneNHalfX1_5Loop", "BouncyBallRed", "TimesOneNHalfX1_5TrackObstacleSpringPanels"])
        {
            showcase.CleanUp();
            showcase.Initialize([toy]);
            for (var steps = 0; steps < 30; steps++, Host.RunSeconds(0.15f))
                fronts.Add(CameraUtilities.GetBounds(showcase.m_VisualAnchor.SceneObject.GetAllInChildren<Renderer>()).Min.Z);
        }

        Assert.InRange(fronts.Min(), FlowManager.Instance.CurrentView!.Transform.Position.Z, 0f);
    }

    [Fact]
    public void A_showcase_names_its_toys_one_after_the_other()
    {
        Open(static () => AddTrack());
        var showcase = Machine.m_UIManager.m_CollectionButtonUIHandler;
        showcase.m_NameDisplay = Widgets.AddLabel("Name", "", new Vector2(300f, 60f), 40f, showcase.Transform);
        showcase.m_ForceUnloadAssets = true;
        showcase.CleanUp();
        showcase.Initialize(["TimesOneNHalfX1_5Loop", "BouncyBallRed"]);
        SortedSet<string> names = [];
        for (var seconds = 0; seconds < 12; seconds++, Host.RunSeconds(1f)) names.Add(showcase.m_NameDisplay.LocalizedKey);
        Assert.Equal(["ITEM_NAME_BOUNCY_BALL", "ITEM_NAME_LOOP"], names);
        Assert.Empty(Problems);
    }
}
