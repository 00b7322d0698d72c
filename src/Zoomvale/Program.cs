using System.Globalization;
using Orvel.Initialization;

namespace Orvel.Zoomvale;

/// <summary>Opens the window, puts the content in its place and lets the game run.</summary>
internal static class Program
{
    private static int Main()
    {
        // Text is written for machines unless a culture is named.
        CultureInfo.DefaultThreadCurrentCulture = CultureInfo.CurrentCulture = CultureInfo.InvariantCulture;
        using var console = new LogConsole();
        try
        {
            using var engine = new GameEngine(new EngineOptions { Hooks = [FrameworkHooks.Register] });
            using var window = new WindowHost(engine, new WindowOptions());
            window.Run();
            return 0;
        }
        catch (NoWindowException failure)
        {
            Console.Error.WriteLine(failure.Message);
            return 1;
        }
    }
}
