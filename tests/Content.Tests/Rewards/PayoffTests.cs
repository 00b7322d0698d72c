using Orvel.Audio.Voiceovers;
using Orvel.Cameras;
using Orvel.Content.Scripts;
using Orvel.Content.Tests.Screens;
using Orvel.Content.Tracks;
using Orvel.Content.Vehicles;
using Orvel.Flow;
using Orvel.Patterns.GameEvents;
using Orvel.Saving;
using Orvel.UI.Components;
using static Orvel.Content.Scripts.PayoffScript;

namespace Orvel.Content.Tests.Rewards;

public sealed class PayoffTests : StartedGameTest, IGameEventHandler
{
    private const int All = 99;

    private static readonly Dictionary<string, string> s_short = new()
    {
        ["PAYOFF"] = "podium",
        ["REWARD_PAYOFF_POPUP"] = "present",
        ["PAYOFF_LOSE_RETRY_POPUP"] = "retry",
        ["VEHICLE_COMPLETED_PAYOFF"] = "trophy",
        ["MAIN_MENU"] = "menu",
    };

    private readonly List<string> _screens = [], _results = [], _rewards = [];
    private readonly StageData _track;
    private string? _lastView;

    public PayoffTests()
    {
        GoTo("MAIN_MENU");
        Session.FTUXController.SkipFTUX();
        _track = Session.StageDataManager.GetDataById(SavedTracks.Add("Test Track", TrackLines.Parse(SampleTracks.Oval)))!;
        GameEvents.Register(PayoffEvent.OnResultsGiven, this);
        GameEvents.Register(PayoffEvent.OnRewardGiven, this);
    }

    private static GameStatus Session => GameStatus.Instance;

    private static int RazazisRewards => Session.RewardItemsContainer.GetOrderedRewardList(eVehicleID.Razazi).Count;

    public OnEvent? GetOperation(string eventName) => eventName == nameof(PayoffEvent.OnResultsGiven)
        ? (_, args) => _results.Add(string.Join(' ', args))
        : (sender, _) => _rewards.Add(((RewardItem)sender).m_ID);

    // A negative number of rewards leaves that many to win.
    [Theory]
    [InlineData(Outcome.Won, 0, false, 0, 0, 1, "1 False", "podium menu")]
    [InlineData(Outcome.Won, 1, true, 0, 0, 3, "3 True", "podium present menu")]
    [InlineData(Outcome.Won, 3, true, 0, 0, 5, "5 True", "podium present menu")]
    [InlineData(Outcome.Won, 3, true, 0, 2, 5, "5 True", "podium present present menu")]
    [InlineData(Outcome.Lost, 0, false, 0, 0, 0, "0 False", "podium retry menu")]
    [InlineData(Outcome.Lost, 2, false, 0, 0, 2, "2 False", "podium retry menu")]
    [InlineData(Outcome.Lost, 3, false, 0, 0, 3, "3 True", "podium present retry menu")]
    [InlineData(Outcome.First, 3, true, 0, 0, 0, "", "podium menu")]
    [InlineData(Outcome.Second, 3, true, 0, 0, 0, "", "podium retry menu")]
    [InlineData(Outcome.Won, 0, true, -1, 1, 2, "2 True", "podium present trophy menu")]
    [InlineData(Outcome.Won, 3, true, -1, 2, 1, "1 True", "podium present trophy menu")]
    [InlineData(Outcome.Lost, 3, false, -1, 2, 1, "1 True", "podium present retry trophy menu")]
    [InlineData(Outcome.Won, 3, true, All, 0, 0, "", "podium trophy menu")]
    public void Every_payoff_pays_what_is_due_once_and_ends_in_the_menu(
        Outcome outcome, int trackSparks, bool isRecord, int rewardsBefore, int sparksBefore, int paid, string results, string screens)
    {
        Earn(eVehicleID.Razazi, rewardsBefore < 0 ? RazazisRewards + rewardsBefore : rewardsBefore, sparksBefore);
        Open("Razazi", outcome, trackSparks, isRecord);
        PlayToTheMenu();

        Assert.Equal(screens, string.Join(' ', _screens));
        Assert.Equal([results], _results);
        Assert.Equal(
            (sparksBefore + paid, 0), (PlayerXPProgression.Load(eVehicleID.Razazi).TotalXP, PlayerXPProgression.Load(eVehicleID.Dizu).TotalXP));
        Assert.Equal(_screens.FindAll(screen => screen == "present").Count, _rewards.Count);
        Assert.All(_rewards, id => Assert.Equal(eRewardStatus.UNLOCKED, RewardItemSavableData.Load(id, eRewardStatus.LOCKED).RewardStatus));
        Assert.Equal(screens.Contains("trophy"), PlayerXPProgression.Load(eVehicleID.Razazi).ShownCompletionComplete);
        Assert.Equal(outcome != Outcome.Lost, RaceResults.LoadRecord(_track.StageId) is { IsHighscore: true });
        Assert.Equal(1, new StageDataManager().GetDataById(_track.StageId)!.RaceCounter);
    }

    // To the curtain, or to the present.
    [Theory]
    [InlineData(Outcome.Won, 0, false, 7.4f)]
    [InlineData(Outcome.Won, 3, true, 12.3f)]
    [InlineData(Outcome.First, 0, false, 3.4f)]
    public void Nobody_waits_on_the_podium_for_anything_but_the_show(Outcome outcome, int trackSparks, bool isRecord, float seconds)
    {
        Open("Razazi", outcome, trackSparks, isRecord);
        PlayUntil(() => OpenView == "PAYOFF");
        var began = Clock.Time;
        Assert.True(Host.RunUntil(() => OpenView != "PAYOFF", 60f));
        Assert.InRange(Clock.Time - began, seconds - 1f, seconds);
    }

    [Theory]
    [InlineData(Outcome.Won)]
    [InlineData(Outcome.Lost)]
    public void The_childs_car_stands_on_the_high_drum_when_its_sparks_are_paid(Outcome outcome)
    {
        Open("Razazi", outcome, 1, false);
        PlayUntil(static () => SceneObject.FindFirst<PayoffContext>()?.CurrentState is StylePointsState);
        Host.RunSeconds(0.2f);
        var place = SceneObject.FindFirst<ResultsSequence>()?.m_VehicleAnchor ?? SceneObject.FindFirst<PodiumShow>()!.m_Car.Transform;
        while (place.Name != "Winner") place = place.Parent!;
        Assert.Equal((Vector3.Zero, Vector3.One), (place.LocalPosition, place.LocalScale));
    }

    [Fact]
    public void A_present_opens_also_under_a_hand_that_rests_on_the_screen()
    {
        Earn(eVehicleID.Razazi, 0, ProgressionHandler.GetTotalXPForRewardLevel(0) - 1);
        Open("Razazi", Outcome.Won, 0, false);
        Assert.True(Host.RunUntil(static () => SceneObject.Find("Open") is { IsActive: true }, 30f));
        Touches.Feed(1, FingerPhase.Began, new Vector2(200f));
        Assert.True(Host.RunUntil(() =>
        {
            Touches.Feed(2, Clock.FrameCount % 20 < 10 ? FingerPhase.Began : FingerPhase.Ended, new Vector2(300f));
            return SceneObject.Find("Take") is { IsActive: true };
        }, 10f));
    }

    // The meter is filled by the spark for first place, or by the track's.
    [Theory]
    [InlineData(Outcome.Won, 0, 0)]
    [InlineData(Outcome.Won, 0, 1)]
    [InlineData(Outcome.Lost, 1, 1)]
    public void A_full_meter_whose_present_never_came_still_wins_its_reward_once(Outcome outcome, int trackSparks, int level)
    {
        var order = Session.RewardItemsContainer.GetOrderedRewardList(eVehicleID.Razazi);
        SaveManager.Instance.Save(GameConstants.SaveManagerKeys.POWER_CORE_EXPLANATION_SEEN, true);
        Earn(eVehicleID.Razazi, level, ProgressionHandler.GetTotalXPForRewardLevel(level) - 1);
        Open("Razazi", outcome, trackSparks, false);
        PlayUntil(() => OpenView == "PAYOFF");
        SceneObject.FindAll<StylePointsState>()[0].m_ExitDelayDuration = 99f;
        PlayUntil(() => ProgressionHandler.GetCurrentRewardLevel(eVehicleID.Razazi) > level);
        Assert.Empty(_rewards);

        GoTo("MAIN_MENU", "GO_TO_MAIN_MENU");
        GoTo("COLLECTION", "GO_TO_COLLECTION");
        GoTo("MAIN_MENU", "GO_TO_MAIN_MENU");
        Assert.Equal([order[level]], _rewards);
        Assert.Empty(Problems);
    }

    // On the way to the podium, with one spark landed, over the present, and while the rest is paid.
    [Theory]
    [InlineData(0f)]
    [InlineData(5f)]
    [InlineData(10f)]
    [InlineData(15f)]
    [InlineData(25f)]
    public void Whenever_the_game_ends_after_a_race_the_next_menu_gives_what_was_won(float seconds)
    {
        _track.StageLastPlayedSuperchargedDate = DateTime.MinValue;
        Open("Razazi", Outcome.Won, 3, true);
        var end = Clock.Time + seconds;
        PlayUntil(() => Clock.Time >= end && OpenView is not null);
        for (var visits = 0; visits < 2; visits++)
        {
            GoTo("MAIN_MENU", "GO_TO_MAIN_MENU");
            Assert.Equal((5, 1), (ProgressionHandler.GetTotalXP(eVehicleID.Razazi), _rewards.Count));
            Assert.True(RaceResults.LoadRecord(_track.StageId) is { IsHighscore: true } && !Session.StageDataManager.IsStageSupercharged(_track));
            GoTo("COLLECTION", "GO_TO_COLLECTION");
        }

        Assert.Empty(Problems);
    }

    [Fact]
    public void A_present_is_explained_once_also_when_the_game_ends_over_the_explanation()
    {
        Preferences.SetInt(ZoomvaleInitializer.Constants.SKIP_FTUX_KEY, 0);
        SaveManager.Instance.Save(PayoffContext.FTUX_REWARD_VO_PLAYED_KEY, false);
        Open("Razazi", Outcome.Won, 3, false);
        PlayUntil(IsExplaining);
        GoTo("MAIN_MENU", "GO_TO_MAIN_MENU");

        var isExplainedAgain = false;
        Open("Razazi", Outcome.Won, 0, false);
        PlayUntil(() => (isExplainedAgain |= IsExplaining()) || _screens[^1] == "menu");
        Assert.False(isExplainedAgain);

        static bool IsExplaining() => OpenView == "FIRST_POWERCORE_INTRO_POPUP";
    }

    [Theory]
    [InlineData(Outcome.First, false)]
    [InlineData(Outcome.Won, true)]
    public void Presents_are_explained_after_a_race_that_pays_and_not_to_two_children(Outcome outcome, bool isPaid)
    {
        Preferences.SetInt(ZoomvaleInitializer.Constants.SKIP_FTUX_KEY, 0);
        SaveManager.Instance.Save(PayoffContext.FTUX_REWARD_VO_PLAYED_KEY, false);
        Open("Razazi", outcome, 0, false);
        var isExplained = false;
        PlayUntil(() => (isExplained |= OpenView == "FIRST_POWERCORE_INTRO_POPUP") || _screens is [_, .., "menu"]);
        Assert.Equal(isPaid, isExplained);
    }

    // Ours leaves that to its banner.
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_scene_may_explain_presents_before_a_tracks_sparks_unless_they_are_known(bool isKnown)
    {
        Open("Razazi", Outcome.Won, 1, false);
        PlayUntil(() => OpenView == "PAYOFF");
        var payoff = SceneObject.FindAll<PayoffContext>()[0];
        var explanation = payoff.SceneObject.Add<PayoffFtuxPowercoreIntroState>();
        explanation.m_PayoffView = SceneObject.FindAll<PayoffView>()[0];
        explanation.m_PowerCorePosition = payoff.m_XPMeter.Transform;
        explanation.Initialize(payoff);
        var results = SceneObject.FindAll<RaceResultsState>()[0];
        explanation.m_NextState = results.m_NextState;
        results.m_NextState = explanation;
        PlayUntil(() => payoff.CurrentState == results);
        Host.RunSeconds(1f);
        SaveManager.Instance.Save(PayoffContext.FTUX_REWARD_VO_PLAYED_KEY, isKnown);
        var isExplained = false;
        PlayUntil(() =>
        {
            isExplained |= OpenView == "FIRST_POWERCORE_INTRO_POPUP" && payoff.m_XPMeterPanel.IsHidden;
            return payoff.CurrentState is StylePointsState;
        });
        SaveManager.Instance.Save(PayoffContext.FTUX_REWARD_VO_PLAYED_KEY, true);
        PlayToTheMenu();
        Assert.Equal(!isKnown, isExplained);
    }

    [Fact]
    public void A_track_that_has_paid_needs_time_to_charge_again()
    {
        _track.StageLastPlayedSuperchargedDate = DateTime.MinValue;
        Open("Razazi", Outcome.Lost, 1, false);
        PlayUntil(() => ProgressionHandler.GetTotalXP(eVehicleID.Razazi) == 1);

        var saved = new StageDataManager();
        Assert.False(saved.IsStageSupercharged(saved.GetDataById(_track.StageId)));
    }

    [Fact]
    public void A_track_that_had_nothing_to_pay_stays_charged_and_a_record_that_its_change_has_deleted_stays_away()
    {
        _track.StageLastPlayedSuperchargedDate = DateTime.MinValue;
        Earn(eVehicleID.Razazi, All, 0);
        Open("Razazi", Outcome.Won, 3, true);
        PlayUntil(() => RaceResults.LoadRecord(_track.StageId) is not null);
        RaceResults.DeleteRecord(_track.StageId);
        PlayToTheMenu();

        Assert.Equal((DateTime.MinValue, null), (_track.StageLastPlayedSuperchargedDate, RaceResults.LoadRecord(_track.StageId)));
    }

    [Fact]
    public void Another_race_leaves_without_counting_this_one()
    {
        Open("Razazi", Outcome.Lost, 0, false);
        Assert.True(Host.RunUntil(() => OpenView == "PAYOFF_LOSE_RETRY_POPUP"));
        Press("Restart");

        GoTo("GAME_SCENE");
        Assert.Equal(0, _track.RaceCounter);
    }

    [Fact]
    public void The_second_childs_car_is_celebrated_when_it_is_the_winner()
    {
        Earn(eVehicleID.Dizu, All, 0);
        Open("Razazi", Outcome.Second, 0, false);
        PlayToTheMenu();

        Assert.Equal(
            (false, true),
            (ProgressionHandler.WasVehicleCompleteProgressionShown(eVehicleID.Razazi),
                ProgressionHandler.WasVehicleCompleteProgressionShown(eVehicleID.Dizu)));
    }

    [Theory]
    [InlineData(Outcome.Won, "Razazi")]
    [InlineData(Outcome.Lost, "Dizu")]
    public void The_ribbon_is_the_winners_while_it_names_the_winner_and_then_the_childs(Outcome outcome, string winner)
    {
        Open("Razazi", outcome, 0, false);
        PlayUntil(() => OpenView == "PAYOFF");
        var ribbon = SceneObject.FindAll<ResultsSequence>()[0].m_BannerSpriteRenderer!;
        foreach (var car in (string[])[winner, "Razazi"])
        {
            Host.RunSeconds(1f);
            Assert.Same(VehicleDefinitions.Of(car).m_MainColorRamp, ribbon.SharedMaterial!.GetTexture(ResultsSequence.COLOR_RAMP_TEX_KEY));
            Host.RunSeconds(4f);
        }
    }

    [Theory]
    [InlineData(eRewardCategory.CAR_PAINT)]
    [InlineData(eRewardCategory.CAR_MOD)]
    public void The_car_wears_what_it_has_won(eRewardCategory category)
    {
        var reward = WinNext(category);
        PlayToTheMenu();

        var status = VehicleStatus.Load("Razazi")!;
        Assert.True(status.m_HasJustUnlockedItem);
        Assert.Equal(
            reward.m_ID, category == eRewardCategory.CAR_PAINT
                ? status.m_Skin!.m_ID
                : VehicleDefinitions.Of("Razazi").m_Modifications.Find(mod => mod.m_BoostType == status.m_BoostType)!.m_ExpectedPrefabName);
    }

    [Fact]
    public void A_car_is_celebrated_in_the_paint_that_completes_it()
    {
        Earn(eVehicleID.Razazi, RazazisRewards - 1, 2);
        Open("Razazi", Outcome.Won, 0, false);
        VehicleVisual? car = null;
        PlayUntil(() => (car = SceneObject.FindFirst<VehicleCompletedPayoffController>()?.GetInChildren<VehicleVisual>()) is not null);

        Assert.Equal("RazaziChampion", car!.SkinsHandler!.CurrentSkin);
    }

    [Theory]
    [InlineData(eRewardCategory.CAR_PAINT, true)]
    [InlineData(eRewardCategory.CAR_MOD, false)]
    public void A_first_reward_for_the_car_is_explained_and_ends_with_voices_or_without(eRewardCategory category, bool hasVoices)
    {
        VoiceoverManager.Instance.IsEnabled = hasVoices;
        Session.FTUXController.FirstCarModPopupComplete = Session.FTUXController.FirstPaintCanPopupComplete = false;
        SaveManager.Instance.Save(PayoffContext.FTUX_REWARD_VO_PLAYED_KEY, false);
        WinNext(category);
        PlayToTheMenu();

        var lessons = FTUXController.Load();
        Assert.Equal((category == eRewardCategory.CAR_MOD, category == eRewardCategory.CAR_PAINT),
            (lessons.FirstCarModPopupComplete, lessons.FirstPaintCanPopupComplete));
    }

    [Fact]
    public void Pictures_that_dont_load_hold_nothing_up()
    {
        VehicleDefinitions.Of("Razazi").m_PreviewLink = AssetLink.To("Prefabs/Nowhere");
        Earn(eVehicleID.Razazi, RazazisRewards - 1, 2);
        Open("Razazi", Outcome.Won, 0, false);
        PlayUntil(() => _screens is [_, .., "menu"]);

        Assert.Equal("podium present trophy menu", string.Join(' ', _screens));
        ExpectError("Nowhere");
    }

    [Fact]
    public void Time_runs_as_ever_when_the_screen_is_left_in_the_slow_motion_of_a_record()
    {
        Open("Razazi", Outcome.Won, 0, true);
        PlayUntil(() => Clock.Scale < 0.5f);

        GoTo("MAIN_MENU", "GO_TO_MAIN_MENU");
        Assert.Equal(1f, Clock.Scale);
    }

    private static void Press(string name)
    {
        if (SceneObject.Find(name)?.Get<UIButton>() is not { } button || !button.SceneObject.IsActive || !button.OnButtonDown()) return;
        button.OnButtonFire();
    }

    private static RewardItem WinNext(eRewardCategory category)
    {
        while (Session.RewardItemsContainer.GetNextReward(eVehicleID.Razazi)!.m_RewardCategory != category) Earn(eVehicleID.Razazi, 1, 0);
        Earn(eVehicleID.Razazi, 0, 2);
        Open("Razazi", Outcome.Won, 0, false);
        return Session.RewardItemsContainer.GetNextReward(eVehicleID.Razazi)!;
    }

    private void PlayToTheMenu()
    {
        PlayUntil(() => _screens is [_, .., "menu"]);
        Assert.True(CameraManager.Instance.GUICamera!.Enabled);
        Assert.Empty(Problems);
    }

    // The child opens presents, leaves the toy to go by itself, takes the way on of each explanation, and goes home.
    private void PlayUntil(Func<bool> holds) => Assert.True(Host.RunUntil(() =>
    {
        if (OpenView is not { } view) return holds();
        // The podium is also seen between all others.
        if (s_short.TryGetValue(view, out var screen) && (_screens.Count == 0 || screen != "podium" && view != _lastView)) _screens.Add(screen);
        _lastView = view;
        if (screen is "present" or "retry") Press(screen == "present" ? "Open" : "Home");
        else if (screen is null && FlowManager.Instance.CurrentView!.GetInChildren<UIButton>() is { } button) Press(button.Name);
        return holds();
    }, 120f), $"It stopped after: {string.Join(' ', _screens)}, in {OpenView}. {string.Join('\n', Problems)}");
}
