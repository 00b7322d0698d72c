using System.Globalization;
using Orvel.Content;
using Orvel.Initialization;

namespace Orvel.Zoomvale;

/// <summary>Opens the window, puts the content in its place and lets the game run.</summary>
internal static class Program
{
    private static int Main(string[] arguments)
    {
        // Text is written for machines unless a culture is named.
        CultureInfo.DefaultThreadCurrentCulture = CultureInfo.CurrentCulture = CultureInfo.InvariantCulture;
        using var console = new LogConsole();
        try
        {
            var script = ScriptRun.Parse(arguments);
            var options = OptionsFor(script);
            using var folder = script is null ? FolderLock.TryTake(options.DataFolder) : null;
            if (script is null && folder is null)
            {
                Console.Error.WriteLine("Zoomvale is running already.");
                return 0;
            }

            using var engine = new GameEngine(options);
            ZoomvaleContent.Register(engine);
            engine.Scenes.Load(0);
            if (script is null) Play(engine);
            else script.Play(engine, new WindowOptions { IgnoresFocus = true });
            return 0;
        }
        catch (NoWindowException failure)
        {
            Console.Error.WriteLine(failure.Message);
            return 1;
        }
    }

    private static EngineOptions OptionsFor(ScriptRun? script) => new()
    {
        Hooks = [FrameworkHooks.Register],
        DataFolder = script?.DataFolder ?? DesktopPlatform.DataFolderOf("Zoomvale"),
        FixedStep = script is { IsHeadless: true } ? 1f / 60f : null,
    };

    private static void Play(GameEngine engine)
    {
        using var window = new WindowHost(engine, new WindowOptions());
        // First the splash, which the preparations would hold up.
        if (!window.RunFrame()) return;
        ZoomvaleContent.Prepare();
        window.Run();
    }
}
