using System.Linq;
using Orvel.Analytics;
using Orvel.Analytics.Debugging;
using Orvel.Configurations;

namespace Orvel.Framework.Tests.Telemetry;

public sealed class ConsoleTests : EngineTest
{
    [Theory]
    [InlineData("", "GO_TO_MAIN_MENU|LANGUAGE=en")]
    [InlineData("Parameters: False", "GO_TO_MAIN_MENU|   Full Context=|LANGUAGE=en")]
    [InlineData("User Properties: True", "GO_TO_MAIN_MENU")]
    public void The_console_lists_what_its_switches_let_through(string button, string lines)
    {
        DataServerClient.IsOffline = true;
        Resources.Register("Configs/Telemetry_GooglePlay", () => new TextAsset("", """{"ShowConsoleWindow": true}"""));
        new SceneObject("Panel").Add<GuiTelemetryTest>();
        new SceneObject("Console").Add<TelemetryConsole>();
        Frames(2);
        Press("UI Button");
        OrvelTelemetry.SetUserProperty("LANGUAGE", "en");
        if (button.Length > 0) Press(button);
        Frames(1);
        Assert.Equal(lines, string.Join('|', Overlay.Items.Where(item => item.Kind == OverlayKind.Label).Select(item => item.Text)));
        Assert.Equal(0, Allocation.Of(() => Frames(10)));
    }

    private void Press(string text)
    {
        var place = Overlay.PressPointOf(text)!.Value;
        Touches.Feed(1, FingerPhase.Began, place);
        Frames(1);
        Touches.Feed(1, FingerPhase.Ended, place);
        Frames(2);
    }
}
