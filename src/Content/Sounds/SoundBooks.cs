using System.IO;

namespace Orvel.Content.Sounds;

/// <summary>The written sounds: each text of "Files/Sounds/SFX" fills "Audio/SFX", and so on for the folders beside it.</summary>
internal static class SoundBooks
{
    private static readonly string[] s_folders = ["SFX", "Music", "VO"];

    public static void Register(GameEngine engine)
    {
        var cache = engine.Options.DataFolder.Length == 0 ? null : Path.Combine(engine.Device.InternalFolder, "Sounds");
        foreach (var folder in s_folders)
            foreach (var text in engine.Resources.LoadAll<TextAsset>($"Sounds/{folder}"))
                new SoundBook(text.Name, text.Text, cache).Register(engine.Resources, $"Audio/{folder}");
    }
}
