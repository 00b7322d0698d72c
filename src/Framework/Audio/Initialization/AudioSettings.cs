using Orvel.Initialization;

namespace Orvel.Audio.Initialization;

/// <summary>What is heard when the program starts; the player's own switches come later.</summary>
public sealed partial class AudioSettings : ModuleSettings
{
    [Copied] public bool IsMusicEnabled = true;
    [Copied] public bool IsSoundEffectsEnabled = true;
    [Copied] public bool IsVoiceoversEnabled = true;

    /// <summary>Spoken sounds are looked for in the folders of the player's languages.</summary>
    [Copied] public bool IsVoiceoverLocalized = true;

    /// <summary>Spoken sounds come from the catalogue.</summary>
    [Copied] public bool IsVoiceOverAddressable;
}
