namespace Orvel.Settings;

public sealed class MusicSection : ToggleSwitchSection
{
    protected override bool LoadState() => UserPreferences.MusicEnabled;

    protected override void SaveState(bool isOn) => UserPreferences.MusicEnabled = isOn;
}

public sealed class SoundEffectsSection : ToggleSwitchSection
{
    protected override bool LoadState() => UserPreferences.SoundEffectsEnabled;

    protected override void SaveState(bool isOn) => UserPreferences.SoundEffectsEnabled = isOn;
}

public sealed class VoiceoversSection : ToggleSwitchSection
{
    protected override bool LoadState() => UserPreferences.VoiceoversEnabled;

    protected override void SaveState(bool isOn) => UserPreferences.VoiceoversEnabled = isOn;
}
