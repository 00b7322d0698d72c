using Orvel.Content.Scripts;
using Orvel.Content.Tests.Screens;
using Orvel.Content.Tracks;
using Orvel.Flow;
using Orvel.UI.Components;

namespace Orvel.Content.Tests.Menu;

public sealed class MainMenuTests : StartedGameTest
{
    private static GameStatus Session => GameStatus.Instance;

    private static MainMenuContext Machine => SceneObject.FindFirst<MainMenuContext>()!;

    private static string Offered => string.Join(' ', Array.FindAll(["Build", "Race", "Edit", "Delete", "Next", "Collection"], static name => Button(name) is not null));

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
            (Session.FTUXController.SimpleTracksBuilderFTUXComplete, Session.FTUXController.FirstRaceFTUXComplete) = (hasBuilt, hasRaced);
            if (hasBuilt) AddTrack();
        });
        Assert.Equal((state, buttons), (Machine.CurrentState!.StateID, Offered));
        Assert.Empty(Problems);
    }

    [Fact]
    public void A_track_with_a_gap_at_its_start_can_only_be_mended_or_deleted()
    {
        Open(static () => AddTrack().HasDisconnectedStartTrack = true);
        Assert.Equal("Build Delete Next Collection", Offered);
        Assert.NotNull(SceneObject.Find("MissingRoad"));
        Assert.Empty(Problems);
    }

    [Theory]
    [InlineData(2.8f, false)]
    [InlineData(3.2f, true)]
    public void Only_a_long_press_deletes(float seconds, bool isGone)
    {
        Open(static () => AddTrack());
        var (track, delete) = (Machine.StageSelectionScrollController.CenteredItem!, Button("Delete"));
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

    private static UIButton Button(string name) => SceneObject.FindAll<UIButton>().Find(button => button.Name == name)!;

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
