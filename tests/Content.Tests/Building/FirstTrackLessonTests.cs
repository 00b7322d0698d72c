namespace Orvel.Content.Tests.Building;

public sealed class FirstTrackLessonTests : BuilderTest
{
    [Fact]
    public void A_view_that_was_pushed_away_comes_back_to_the_glowing_tiles()
    {
        BeforeStage = static () => GameStatus.Instance.FTUXController.SimpleTracksBuilderFTUXComplete = false;
        OpenBuilder("");
        Until(() => SceneObject.FindFirst<SimpleTracksBuilderFTUXStep>()?.CurrentGoal is not null, "The lesson didn't begin", 20f);
        var goal = View.CurrentCameraPosition;
        View.SetCameraZoom(1f, false);
        View.SetCameraTargetPosition(goal + new Vector3(-9f, 0f, 9f));
        Assert.True(Vector3.Distance(goal, View.CurrentCameraPosition) > 3f);
        Frames(2);
        Assert.True(Vector3.Distance(goal, View.CurrentCameraPosition) < 0.01f);
    }
}
