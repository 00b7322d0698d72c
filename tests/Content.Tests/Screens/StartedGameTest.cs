using Orvel.Flow;
using Orvel.Initialization;

namespace Orvel.Content.Tests.Screens;

/// <summary>Base of tests that play the program from its first frame on, without a window.</summary>
public abstract class StartedGameTest : EngineTest
{
    protected StartedGameTest(string dataFolder = "") : base(new EngineOptions { FixedStep = 0.02f, Hooks = [FrameworkHooks.Register], DataFolder = dataFolder })
    {
        Preferences.SetInt(ZoomvaleInitializer.Constants.SKIP_FTUX_KEY, 1);
        ZoomvaleContent.Register(Engine);
        Scenes.Load(0);
    }

    protected static string? OpenView => GameEngine.Current.Script.OpenView?.Invoke();

    protected void GoTo(string viewKey, string? action = null)
    {
        if (action is not null) FlowManager.Instance.TriggerAction(action);
        Assert.True(Host.RunUntil(() => OpenView == viewKey, 10f), $"{viewKey} didn't open; {OpenView ?? "nothing"} is there. {string.Join('\n', Problems)}");
    }
}
