using System.IO;

namespace Orvel.Content.Tests.Building;

/// <summary>The draft of a track that lies in the data folder.</summary>
internal static class LeftDraft
{
    public static string Path => System.IO.Path.Combine(Device.PersistentFolder, "Draft.json");

    /// <summary>As after a kill: the draft lies there, and this start of the game has made none.</summary>
    public static void StartAgain()
    {
        var draft = File.ReadAllBytes(Path);
        TrackDraft.Discard();
        File.WriteAllBytes(Path, draft);
    }
}
