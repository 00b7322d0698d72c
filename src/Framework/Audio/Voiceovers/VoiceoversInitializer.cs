using Orvel.Initialization;

namespace Orvel.Audio.Voiceovers;

/// <summary>Makes the voice-over manager and switches it on or off.</summary>
public sealed partial class VoiceoversInitializer : ModuleInitializer<VoiceoversSettings>
{
    protected override void InitializeModule()
    {
        VoiceoverManager.Instance.IsEnabled = Settings!.IsAudioEnabled;
        OnSuccess();
    }

    protected override bool IsModuleInitialized() => !VoiceoverManager.IsInstanceNull;
}
