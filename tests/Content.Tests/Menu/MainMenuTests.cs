using System.IO;
using System.Linq;
using Orvel.Audio;
using Orvel.Content.Scripts;
using Orvel.Content.Templates;
using Orvel.Content.Tests.Screens;
using Orvel.Content.Tracks;
using Orvel.Core;
using Orvel.Flow;
using Orvel.Localization;
using Orvel.Localization.Locales;
using Orvel.Saving;
using Orvel.TouchInput;
using Orvel.UI.Components;

namespace Orvel.Content.Tests.Menu;

public sealed class MainMenuTests : StartedGameTest
{
    private static GameStatus Session => GameStatus.Instance;

    private static MainMenuContext Machine => SceneObject.FindFirst<MainMenuContext>()!;

    private static string Offered =>
        string.Join(' ', Array.FindAll(["Build", "Race", "Edit", "Delete", "Next", "Collection"], static name => Button(name) is not null));

    [Theory]
    [InlineData(false, false, false, "PreBuilderFTUXState", "Build")]
    [InlineData(true, false, false, "PreRaceFTUXState", "Race")]
    [InlineData(true, true, false, "MapSelectionState", "Race Edit Delete Next Collection")]
    [InlineData(false, false, true, "MapSelectionState", "Build Next Collection")]
    public void The_lessons_that_are_done_choose_the_state_and_its_buttons(bool hasBuilt, bool hasRaced, bool skips, string state, string buttons)
    {
        Preferences.SetInt(ZoomvaleInitializer.Constants.SKIP_FTUX_KEY, skips ? 1 : 0);
        Open(() =>
        {
            Session.FTUXController.SimpleTracksBuilderFTUXComplete = hasBuilt;
            Session.FTUXController.FirstRaceFTUXComplete = hasRaced;
            if (hasBuilt) AddTrack();
        });
        Assert.Equal((state, buttons), (Machine.CurrentState!.StateID, Offered));
        Assert.Empty(Problems);
    }

    [Fact]
    public void A_first_track_that_got_lost_before_its_race_is_built_again()
    {
        Preferences.SetInt(ZoomvaleInitializer.Constants.SKIP_FTUX_KEY, 0);
        Open(static () => Session.FTUXController.SimpleTracksBuilderFTUXComplete = true);
        Host.RunSeconds(5f);
        Assert.Equal(("PreBuilderFTUXState", "Build", "VO_FTUX_MM_INTRO_SEQUENCE"),
            (Machine.CurrentState!.StateID, Offered, OrvelRacingVOController.CurrentVoiceOver));
    }

    [Theory]
    [InlineData(false, false)]
    [InlineData(true, true)]
    public void The_first_lesson_builds_on_an_empty_board_also_beside_tracks(bool hasBuilt, bool isBroken)
    {
        Preferences.SetInt(ZoomvaleInitializer.Constants.SKIP_FTUX_KEY, 0);
        Open(() => { AddTrack().HasDisconnectedStartTrack = isBroken; Session.FTUXController.SimpleTracksBuilderFTUXComplete = hasBuilt; });
        Assert.Equal(("PreBuilderFTUXState", "Build"), (Machine.CurrentState!.StateID, Offered));
        var front = (StageSelectionScrollContainer)Machine.StageSelectionScrollController.CurrentFocusedContainer!;
        Assert.False(front.m_StaticScreenAnimator.SceneObject.IsActive);
        Button("Build").OnButtonFire();
        GoTo("GAME_SCENE");
        Assert.True(Session.StageDataManager.GetDataById(Session.SelectedStageId)!.IsEmpty);
    }

    [Fact]
    public void Sparks_are_paid_for_a_race_whose_result_is_missing()
    {
        Open(static () => SaveManager.Instance.Save("OwedRace", """{"Car":1,"Sparks":2}"""));
        Assert.Equal((2, false), (ProgressionHandler.GetTotalXP(eVehicleID.Razazi), SaveManager.Instance.ContainsKey("OwedRace")));
        Assert.Empty(Problems);
    }

    [Fact]
    public void Before_the_first_race_the_menu_turns_to_a_track_that_can_be_raced()
    {
        Preferences.SetInt(ZoomvaleInitializer.Constants.SKIP_FTUX_KEY, 0);
        Open(static () =>
        {
            Session.FTUXController.SimpleTracksBuilderFTUXComplete = true;
            AddTrack();
            var broken = AddTrack();
            broken.HasDisconnectedStartTrack = true;
            Session.SelectedStageId = broken.StageId;
        });
        Assert.Equal(("PreRaceFTUXState", "Race"), (Machine.CurrentState!.StateID, Offered));
    }

    [Fact]
    public void The_lesson_on_a_track_that_ran_out_of_sparks_comes_once()
    {
        Preferences.SetInt(ZoomvaleInitializer.Constants.SKIP_FTUX_KEY, 0);
        Open(static () =>
        {
            Session.FTUXController.SkipFTUX();
            Session.FTUXController.MainMenuDischargeFTUXComplete = false;
            AddTrack();
        });
        SceneObject.FindFirst<MapSelectionUIHandler>()!.DoDischargeSequence();
        Host.RunSeconds(1.4f);
        Assert.True(FTUXController.Load().MainMenuDischargeFTUXComplete);
    }

    [Fact]
    public void A_track_with_a_gap_at_its_start_can_only_be_mended_or_deleted()
    {
        Open(static () => AddTrack().HasDisconnectedStartTrack = true);
        Assert.Equal("Build Delete Next Collection", Offered);
        Assert.NotNull(SceneObject.Find("MissingRoad"));
        Assert.Empty(Problems);
    }

    [Fact]
    public void A_track_whose_picture_another_program_holds_is_in_the_ring_all_the_same()
    {
        FileStream? held = null;
        Open(() => held = new FileStream(StageScreenshotHandler.PathOf(AddTrack().StageId)!, FileMode.Open, FileAccess.ReadWrite, FileShare.None));
        using (held) Assert.Equal("Race Edit Delete Next Collection", Offered);
        Assert.Single(Problems);
    }

    [Theory]
    [InlineData("none")]
    [InlineData("damaged")]
    public void A_track_without_a_picture_shows_its_plan_and_not_the_invitation_to_build(string picture)
    {
        var path = "";
        Open(() =>
        {
            path = StageScreenshotHandler.PathOf(AddTrack().StageId)!;
            if (picture == "none") File.Delete(path);
            else File.WriteAllText(path, picture);
        });
        var plan = Assert.IsType<Texture2D>(((StageSelectionScrollItem)Machine.StageSelectionScrollController.CenteredItem!).StageScreenshot);
        var drawn = TrackPlans.Draw(TrackLines.Parse(SampleTracks.Oval));
        Assert.Equal(drawn.Pixels, plan.Pixels);
        Assert.Equal("Race Edit Delete Next Collection", Offered);
    }

    [Theory]
    [InlineData(false, "New track", "Neue Strecke")]
    [InlineData(true, "Track without a name", "Strecke ohne Namen")]
    public void The_sign_follows_the_language_while_the_settings_lie_over_the_menu(bool hasTrack, string english, string german)
    {
        Open(() =>
        {
            if (hasTrack) AddTrack().StageName = StageData.EMPTY_STAGE_NAME;
        });
        var sign = SceneObject.FindFirst<StageNameDisplayHandler>()!;
        Assert.Equal(english, Read());
        CoreServices.Get<ILocalizationService>()!.Locale = Locale.Parse("de");
        Assert.Equal(german, Read());

        string Read() =>
            string.Join(
                ' ', new[] { sign.m_CreateNewTrackTextMesh, sign.m_FirstWord, sign.m_MiddleWord, sign.m_LastWord }.Select(static line => line.Text))
                .Trim();
    }

    [Fact]
    public void What_a_track_without_a_name_was_called_in_an_old_file_is_no_name_in_another_language()
    {
        Open(static () =>
        {
            AddTrack().StageName = "Track without a name";
            Session.StageDataManager.SaveDatasToFile();
        });
        var track = new StageDataManager().AllStageDatas[0];
        CoreServices.Get<ILocalizationService>()!.Locale = Locale.Parse("de");
        Assert.True(track is { IsEmpty: false, HasName: false });
    }

    [Fact]
    public void Music_follows_the_first_tune_also_when_the_collection_is_opened_meanwhile()
    {
        GoTo("MAIN_MENU");
        Assert.True(MainMenuView.IsStartMusicPlaying);
        foreach (var screen in (string[])["COLLECTION", "MAIN_MENU"])
        {
            GoTo(screen, $"GO_TO_{screen}");
            Host.RunSeconds(20f);
            Assert.Equal((true, MainMenuView.LoopMusic), (AudioManager.Instance!.IsPlayingMusic, AudioManager.Instance.PlayingMusicClipName));
        }
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Who_hurries_to_a_track_isnt_told_of_sparks_before_the_curtain(bool hurries)
    {
        Host.RunUntil(static () => !GameStatus.IsInstanceNull, 10f);
        Session.FTUXController.SimpleTracksBuilderFTUXComplete = true;
        AddTrack();
        Assert.True(Host.RunUntil(static () => OrvelRacingVOController.CurrentVoiceOver == "VO_WELCOME_BACK_RANDOM", 20f));
        Host.RunSeconds(1.2f);
        if (hurries) Button("Edit").OnButtonFire();
        Assert.Equal(!hurries, Host.RunUntil(static () => OrvelRacingVOController.CurrentVoiceOver == "VO_MAINMENU_BATTERY_RECHARGED", 4f));
    }

    [Fact]
    public void Who_leaves_the_first_lesson_hears_the_menus_music_again()
    {
        Preferences.SetInt(ZoomvaleInitializer.Constants.SKIP_FTUX_KEY, 0);
        Open(static () => { });
        Button("Build").OnButtonFire();
        GoTo("GAME_SCENE");
        GoTo("MAIN_MENU", "GO_TO_MAIN_MENU");
        Host.RunSeconds(2f);
        Assert.Equal(MainMenuView.LoopMusic, AudioManager.Instance!.PlayingMusicClipName);
    }

    [Fact]
    public void A_charged_track_is_heard_while_its_buttons_wait()
    {
        Open(static () => AddTrack());
        SceneObject.FindFirst<MapSelectionUIHandler>()!.DoFirstTimeSuperchargedSequence();
        Assert.Contains(AudioManager.Instance!.SFXAudioSourceList, static source => source is { IsPlaying: true, Clip.Name: "OVX_MM_UICharged" });
        Assert.False(Button("Race").TouchHandler!.IsEnabled);
        Host.RunSeconds(1.4f);
        Assert.True(Button("Race").TouchHandler!.IsEnabled);
        Assert.Empty(Problems);
    }

    [Theory]
    [InlineData(120, false)]
    [InlineData(125, true)]
    public void Only_a_track_that_pays_sparks_is_said_to_have_some(int roadEnergy, bool isTold)
    {
        Open(static () => AddTrack());
        Button("Edit").OnButtonFire();
        GoTo("GAME_SCENE");
        Host.RunSeconds(3f);
        var energy = Session.StageDataManager.GetDataById(Session.SelectedStageId)!.StagePowerSparksValues;
        energy.PowerSparksValue = BuilderModeExperienceManager.DEFAULT_TILE_DISCHARGE_XP;
        energy.TrackTilesValue = roadEnergy;
        GoTo("MAIN_MENU", "GO_TO_MAIN_MENU");
        Host.RunSeconds(2f);
        Assert.Equal(isTold, OrvelRacingVOController.PerGameSessionFlags.s_HasPlayedMainMenuTrackSuperCharged);
    }

    [Theory]
    [InlineData(2.8f, false)]
    [InlineData(3.2f, true)]
    public void Only_a_long_press_deletes(float seconds, bool isGone)
    {
        Open(static () => AddTrack());
        var track = Machine.StageSelectionScrollController.CenteredItem!;
        var delete = Button("Delete");
        delete.OnButtonDown();
        Host.RunSeconds(seconds);
        delete.OnButtonFire();
        Host.RunSeconds(2f);
        Assert.Equal((isGone, isGone), (track.StageData!.IsEmpty, track.NewMapScrollItem));
        Assert.Empty(Problems);
    }

    [Theory]
    [InlineData("No", 1)]
    [InlineData("Yes", 0)]
    public void The_question_before_deleting_is_heeded(string answer, int tracksLeft)
    {
        Open(static () => AddTrack());
        GoTo("DELETE_TRACK_POPUP", "GO_TO_DELETE_TRACK_POPUP");
        Button(answer).OnButtonFire();
        GoTo("MAIN_MENU");
        Assert.Equal(tracksLeft, Session.StageDataManager.GetTotalSavedMaps());
        Assert.Empty(Problems);
    }

    [Fact]
    public void Empty_slots_show_static_only_while_the_disk_is_full()
    {
        var computer = (FixedPlatform)Device.Platform;
        computer.Space = 1000;
        Open(static () => { });
        Assert.NotEmpty(StaticSlots());
        Button("Build").OnButtonFire();
        GoTo("MEMORY_WARNING_POPUP");
        computer.Space = 1 << 30;
        FlowManager.Instance.TriggerAction("CLOSE");
        GoTo("MAIN_MENU");
        Host.RunSeconds(0.2f);
        Assert.Empty(StaticSlots());

        static List<StageSelectionScrollContainer> StaticSlots() =>
            SceneObject.FindAll<StageSelectionScrollContainer>().FindAll(static slot => slot.m_StaticScreenAnimator.SceneObject.IsActive);
    }

    [Fact]
    public void A_track_that_is_deleted_on_a_full_disk_stays_away()
    {
        Open(static () => AddTrack());
        ((FixedPlatform)Device.Platform).Space = 1000;
        Session.ResetData(Machine.StageSelectionScrollController.CenteredItem!.StageData!.StageId);
        Assert.Equal(0, new StageDataManager().GetTotalSavedMaps());
    }

    [Theory]
    [InlineData("SUPERCHARGE_TUTORIAL_POPUP", "GO_TO_SUPERCHARGE_POPUP")]
    [InlineData("FIRST_POWERCORE_INTRO_POPUP", "GO_TO_FIRST_POWERCORE_INTRO_POPUP")]
    [InlineData("FIRST_CAR_MOD_INTRO_POPUP", "GO_TO_FIRST_CAR_MOD_INTRO_POPUP")]
    [InlineData("FIRST_PAINT_CAN_INTRO_POPUP", "GO_TO_FIRST_PAINT_CAN_INTRO_POPUP")]
    public void A_lessons_button_comes_though_its_words_are_cut_off_and_closes_it_once(string view, string action)
    {
        GoTo("MAIN_MENU");
        GoTo(view, action);
        Host.RunSeconds(0.6f);
        OrvelRacingVOController.StopAllVoiceOvers();
        Assert.True(Host.RunUntil(static () => SceneObject.Find("Okay") is not null, 30f));
        Button("Okay").OnButtonFire();
        Host.RunSeconds(0.3f);
        Button("Okay").OnButtonFire();
        Host.RunSeconds(2f);
        Assert.Equal("MAIN_MENU", OpenView);
        Assert.Equal(true, FlowManager.Instance.CurrentView!.GetParameter(FTUXPopupView.POPUP_CONFIRMED_KEY));
        Assert.Empty(Problems);
    }

    [Theory]
    [InlineData("FIRST_CAR_MOD_INTRO_POPUP")]
    [InlineData("FIRST_PAINT_CAN_INTRO_POPUP")]
    public void A_lesson_is_heard_as_it_comes_whatever_screen_is_below(string view)
    {
        GoTo("MAIN_MENU");
        GoTo(view, $"GO_TO_{view}");
        Assert.True(IsHeard("OVX_FTUX_CellPopupIN"));
    }

    [Theory]
    [InlineData("OnePlayer")]
    [InlineData("TwoPlayers")]
    public void The_menus_buttons_for_one_and_two_players_are_heard(string button)
    {
        Open(static () => AddTrack());
        Button("Race").OnButtonFire();
        Host.RunSeconds(3f);
        Button(button).OnButtonFire();
        Frames(2);
        Assert.True(IsHeard("OVX_MM_1v2ButtonTap"));
    }

    [Fact]
    public void The_explanation_of_presents_takes_its_sound_with_it_when_Escape_closes_it()
    {
        GoTo("MAIN_MENU");
        GoTo("FIRST_POWERCORE_INTRO_POPUP", "GO_TO_FIRST_POWERCORE_INTRO_POPUP");
        Host.RunSeconds(1f);
        Assert.True(IsHeard("OVX_Payoff_PowercoreFTUXsequence"));
        Engine.Keys.Feed(Key.Escape, true);
        Frames(2);
        Engine.Keys.Feed(Key.Escape, false);
        GoTo("MAIN_MENU");
        Assert.False(IsHeard("OVX_Payoff_PowercoreFTUXsequence"));
    }

    [Theory]
    [InlineData(0)]
    [InlineData(2)]
    public void Who_quit_between_the_explanation_and_the_first_present_gets_it_with_its_sparks(int sparksLanded)
    {
        Open(() =>
        {
            SaveManager.Instance.Save(GameConstants.SaveManagerKeys.POWER_CORE_EXPLANATION_SEEN, true);
            ProgressionHandler.AddSparks(eVehicleID.Razazi, sparksLanded);
        });
        GoTo("COLLECTION", "GO_TO_COLLECTION");
        GoTo("MAIN_MENU", "GO_TO_MAIN_MENU");
        var rewards = Session.RewardItemsContainer;
        Assert.Equal(rewards.GetOrderedRewardList(eVehicleID.Razazi)[1], rewards.GetNextReward(eVehicleID.Razazi)!.m_ID);
        Assert.Equal((3, 1), (ProgressionHandler.GetTotalXP(eVehicleID.Razazi), ProgressionHandler.GetCurrentRewardLevel(eVehicleID.Razazi)));
        Assert.Empty(Problems);
    }

    [Fact]
    public void An_explosion_over_the_menu_holds_the_fingers_off_for_the_length_of_its_clip()
    {
        Open(static () => AddTrack());
        var slot = (StageSelectionScrollContainer)Machine.StageSelectionScrollController.CurrentFocusedContainer!;
        var home = new SceneObject("Explosion");
        var explosion = home.Add<MainMenuDeleteTrackAnimationHandler>();
        explosion.m_ExplosionAnimation = slot.m_BombCountdownAnimation;
        slot.m_BombCountdownAnimation.DefaultAnimations = [slot.m_BombCountdownAnim];
        explosion.m_Timeline = home.Add<SequencePlayer>();
        explosion.m_Particles = home.Add<ParticleSystem>();
        explosion.m_SpecialSpriteColour = Color.Black;
        explosion.m_Timeline.Clip = new AnimationClip("Shake", 4f);
        explosion.m_SpecialChangeColourSprite = Button("Collection").Sprite!;
        explosion.PlayDeleteAnimation();
        Host.RunSeconds(slot.m_BombCountdownAnim.Length - 0.1f);
        Assert.Equal((false, Color.Black), (TouchManager.Instance.IsHandlingTouches, explosion.m_SpecialChangeColourSprite.Color));
        Host.RunSeconds(0.2f);
        Assert.Equal((true, false), (TouchManager.Instance.IsHandlingTouches, slot.m_BombCountdownAnimation.SceneObject.IsActive));
        Assert.Empty(Problems);
    }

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

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void One_button_closes_a_group_of_popups_as_long_as_their_handler_lives(bool lives)
    {
        Open(static () => AddTrack());
        var handler = new SceneObject("Popups").Add<TwoPlayerPopupHandler>();
        var button = handler.m_ClosePopupButton = Widgets.AddBigButton("Shut", "Done", null);
        var popups = handler.m_Popups = [new SceneObject("One"), new SceneObject("Two")];
        Host.RunFrames(2);
        if (!lives) handler.SceneObject.DestroyNow();
        button.OnButtonFire();
        Assert.All(popups, popup => Assert.Equal(!lives, popup.IsActive));
    }

    [Theory]
    [InlineData(false, 1)]
    [InlineData(true, 0)]
    public void The_promotions_play_button_keeps_its_size_on_a_desktop_and_forgets_fingers_when_the_game_returns(bool returns, int presses)
    {
        Open(static () => AddTrack());
        var button = Widgets.AddBigButton("Play", "Play", null);
        var fired = 0;
        button.Transform.LocalPosition = new Vector3(0f, 0f, -300f);
        button.ButtonFiredResponse += () => fired++;
        Assert.Equal(Vector3.One, button.SceneObject.Add<CrossPromoPlayButton>().Transform.LocalScale);
        Host.RunFrames(2);
        var middle = new Vector2(Screen.Width, Screen.Height) / 2f;
        Touches.Feed(1, FingerPhase.Began, middle);
        Host.RunFrames(2);
        if (returns)
        {
            Notices.TellFocus(false);
            Notices.TellFocus(true);
        }

        Touches.Feed(1, FingerPhase.Ended, middle);
        Host.RunFrames(2);
        Assert.Equal(presses, fired);
    }

    private static UIButton Button(string name) => SceneObject.FindAll<UIButton>().Find(button => button.Name == name)!;

    private static bool IsHeard(string sound) => AudioManager.Instance!.IsSFXPlaying(CustomAudioManager.Instance.GetSFXClip(sound));

    private static StageData AddTrack()
    {
        MainMenuView.OpenMainMenuFirstTime = false;
        return Session.StageDataManager.GetDataById(SavedTracks.Add("Test Track", TrackLines.Parse(SampleTracks.Oval)))!;
    }

    private void Open(Action prepare)
    {
        Host.RunUntil(static () => !GameStatus.IsInstanceNull, 10f);
        prepare();
        GoTo("MAIN_MENU");
        Host.RunSeconds(1.5f);
    }
}
