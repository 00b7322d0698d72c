using System.IO;

namespace Orvel.Content.Sounds;

/// <summary>The written sounds: each text in the folder "SFX" fills "Audio/SFX", and so on for the folders beside it.</summary>
internal static class SoundBooks
{
    private static readonly string[] s_folders = ["SFX", "Music", "VO"];

    public static void Register(GameEngine engine)
    {
        var cache = engine.Options.DataFolder.Length == 0 ? null : Path.Combine(engine.Device.InternalFolder, "Sounds");
        engine.Resources.ReadFiles(".sounds", (name, file) => new SoundBook($"{name}.sounds", File.ReadAllText(file), cache));
        foreach (var folder in s_folders)
            foreach (var book in engine.Resources.LoadAll<SoundBook>($"Sounds/{folder}")) book.Register(engine.Resources, $"Audio/{folder}");
    }
}
