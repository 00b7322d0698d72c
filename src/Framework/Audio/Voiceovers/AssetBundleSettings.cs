namespace Orvel.Audio.Voiceovers;

/// <summary>Where the bundles of voice-overs lie; there is one for each language.</summary>
[Record]
public sealed partial class AssetBundleSettings
{
    /// <summary>The file's name before the language: "voiceovers.fr.bundle".</summary>
    [Copied] public string BaseFileName = "voiceovers";

    [Copied] public string FileExtension = "bundle";

    /// <summary>The folder within that of the player's data, and within that of the program's content.</summary>
    [Copied] public string RelativePath = "Bundles/";
}
