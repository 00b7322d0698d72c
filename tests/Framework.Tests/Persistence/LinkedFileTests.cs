using System.IO;
using Orvel.Analytics.Services;
using Orvel.Flow;

namespace Orvel.Framework.Tests.Persistence;

public sealed class LinkedFileTests : EngineTest
{
    /// <summary>A folder with somebody else's saves may hold such links.</summary>
    [Theory]
    [InlineData("telemetry.jsonl")]
    [InlineData("Screens/MENU ROOM.txt")]
    public void A_link_does_not_lead_what_is_noted_into_another_file(string name)
    {
        if (OperatingSystem.IsWindows()) return;
        using var home = new TemporaryFolder();
        File.WriteAllText(home["letter"], "Dear Grandma");
        var link = Path.Combine(Device.InternalFolder, name);
        Directory.CreateDirectory(Path.GetDirectoryName(link)!);
        File.CreateSymbolicLink(link, home["letter"]);

        new LocalFileTelemetryService().Write("event", "Start", null);
        Resources.RegisterTemplate("Toys/Ball", static () => new SceneObject("Ball"));
        var prewarmer = new TemplatePrewarmer();
        prewarmer.Expect("MENU ROOM");
        Resources.Load<SceneObject>("Toys/Ball");
        prewarmer.Remember();
        Assert.Equal("Dear Grandma", File.ReadAllText(home["letter"]));
        Assert.NotEqual("Dear Grandma", File.ReadAllText(link));
    }
}
