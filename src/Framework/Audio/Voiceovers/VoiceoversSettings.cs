using Orvel.Initialization;

namespace Orvel.Audio.Voiceovers;

public sealed partial class VoiceoversSettings : ModuleSettings
{
    [Copied] public AssetBundleSettings AssetBundleSettings = new();

    /// <summary>Off, lines are begun and ended without a sound.</summary>
    [Copied] public bool IsAudioEnabled = true;
}
