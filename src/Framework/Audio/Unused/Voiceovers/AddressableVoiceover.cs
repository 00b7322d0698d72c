using Orvel.Core;
using Orvel.Localization;
using Orvel.Localization.Locales;

namespace Orvel.Audio.Voiceovers;

/// <summary>A line from the asset catalogue. It is stored under a key for the player's language, or under one for all languages.</summary>
public sealed partial class AddressableVoiceover : VoiceoverResource
{
    private AudioClip? _clip;
    private string? _localeId;

    public override void OnEnded() => Release();

    public override bool Equals(VoiceoverResource? other) => other is AddressableVoiceover && base.Equals(other);

    public override int GetHashCode() => base.GetHashCode();

    protected override void OnDestroy() => Release();

    protected override AudioClip? GetAudioClip()
    {
        var localeId = CoreServices.Get<ILocalizationService>()?.Locale?.ID;
        if (localeId != _localeId) Release();
        _localeId = localeId;
        _clip ??= Find(Name, LocaleOverride.Length == 0 ? AudioManager.GetFallbackLocaleIdentifiers() : OverrideIds());
        PlaybackDuration = _clip?.Length ?? 0f;
        return _clip;
    }

    private static AudioClip? Find(string name, List<string> localeIds)
    {
        foreach (var id in localeIds)
            if ((Catalogue.Load<AudioClip>($"Audio/VO/{id}/{name}") ?? Catalogue.Load<AudioClip>($"Audio/VO/{name}")) is { } clip) return clip;
        return null;
    }

    private List<string> OverrideIds() => Locale.Parse(LocaleOverride) is { } locale ? [locale.ID] : [];

    private void Release()
    {
        _clip.IfExists()?.Unload();
        _clip = null;
    }
}
