using Orvel.Analytics;
using Orvel.Flow;

namespace Orvel.Game.Tests.Core;

public sealed class CustomFlowManagerTests : EngineTest, IEventHandler
{
    private readonly List<string> _events = [];

    [Fact]
    public void It_knows_the_actions_and_whether_a_screen_came_before()
    {
        OrvelTelemetry.AddEventHandler(this);
        Resources.Register("XML/Flow/screens", () => new TextAsset("screens", """
            <flow>
              <view key="MENU" name="Menu"><action key="PLAY" view="GAME" loading="true"/></view><view key="GAME" name="Game"/><action key="CLOSE"/>
            </flow>
            """));
        foreach (var scene in (string[])["Menu", "Game"]) Scenes.Register(scene, () => new SceneObject(scene).Add<View>());
        Assert.True(CustomFlowManager.IsStandalone);
        CustomFlowManager.SendCloseLoadingTelemetryEvent();
        Assert.NotNull(CustomFlowManager.Instance.GetActionNode("CLOSE"));
        Assert.Null(CustomFlowManager.Instance.GetActionNode("PLAY"));

        FlowManager.Instance.Initialize("XML/Flow", null, "MENU");
        FlowManager.Instance.Launch();
        Frames(3);
        Assert.True(CustomFlowManager.IsStandalone);
        Assert.True(CustomFlowManager.Instance.GetActionNode("PLAY")!.Loading);
        CustomFlowManager.SendCloseLoadingTelemetryEvent();
        Assert.Empty(_events);

        FlowManager.Instance.TriggerAction("PLAY");
        Frames(5);
        Assert.False(CustomFlowManager.IsStandalone);
        CustomFlowManager.SendCloseLoadingTelemetryEvent();
        Assert.Equal(["CloseLoading: entry_point=MENU, exit_point=GAME, custom=True"], _events);
    }

    void IEventHandler.OnEventLogged(string name, Dictionary<string, string?>? parameters, bool isWhitelisted)
    {
        var pairs = new List<string>();
        foreach (var (key, value) in parameters!) pairs.Add($"{key}={value}");
        _events.Add($"{name}: {string.Join(", ", pairs)}");
    }
}
