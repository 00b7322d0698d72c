using System.IO;

namespace Orvel.Playthrough;

/// <summary>Plays the program as a script says: "PROGRAM SCRIPT FOLDER [--headless]". Answers 0 when everything held.</summary>
internal static class Program
{
    private static int Main(string[] arguments)
    {
        if (arguments is not [var program, var script, var folder, .. var rest] || rest is not ([] or ["--headless"]))
        {
            Console.Error.WriteLine("Use: tests/Playthrough/run SCRIPT FOLDER [--headless]");
            return 2;
        }

        Directory.CreateDirectory(folder);
        using var game = new Game(program, Path.GetFullPath(folder), rest.Length > 0);
        var play = new Play(game, script);
        return play.Run(File.ReadAllLines(script)) ? 0 : 1;
    }
}
