using System.IO;
using Orvel.Core;
using Orvel.Initialization;
using Orvel.Localization;
using Orvel.Platforms;

namespace Orvel.Audio.Voiceovers;

/// <summary>One line from the bundle of the player's language. One such bundle is open at a time.</summary>
public sealed partial class AssetBundleVoiceover : VoiceoverResource
{
    private static readonly PerEngine<AssetBundle?> s_assetBundle = new(() => null);
    private static readonly PerEngine<string?> s_localeID = new(() => null);

    /// <summary>The clip's name in the bundle; empty for that of the asset.</summary>
    [Copied] public string AudioClipName = "";

    private AudioClip? _audioClip;

    public override void OnEnded() => _audioClip.IfExists()?.Unload();

    protected override AudioClip? GetAudioClip()
    {
        if (AudioClipName.Length == 0) AudioClipName = Name;
        CloseBundleOfOtherLocale();
        s_assetBundle.Value ??= OpenBundle(
            FrameworkSettings.Instance.IfExists()?.Get<VoiceoversSettings>()?.AssetBundleSettings ?? new AssetBundleSettings());
        return _audioClip = _audioClip.IfExists() ?? s_assetBundle.Value?.Load<AudioClip>(AudioClipName);
    }

    private void CloseBundleOfOtherLocale()
    {
        var locale = CoreServices.Get<ILocalizationService>()?.Locale?.ID;
        if (locale == s_localeID.Value) return;
        s_localeID.Value = locale;
        if (s_assetBundle.Value is { } other) GameEngine.Current.Bundles.Close(other, true);
        s_assetBundle.Value = null;
        _audioClip = null;
    }

    private static AssetBundle? OpenBundle(AssetBundleSettings settings)
    {
        var extension = settings.FileExtension.Length > 0 ? "." + settings.FileExtension : "";
        var platform = PlatformDirectoryResolver.GetPlatformName(PlatformDirectoryResolver.Current);
        foreach (var id in AudioManager.GetFallbackLocaleIdentifiers())
        {
            var file = $"{settings.BaseFileName}.{id.ToLowerInvariant()}{extension}";
            if ((Open(Device.PersistentFolder) ?? Open(Device.BuiltInFolder)) is { } bundle) return bundle;

            AssetBundle? Open(string folder)
            {
                var request = GameEngine.Current.Bundles.Open(Path.Combine(folder, settings.RelativePath, platform, file));
                request.FinishNow();
                return request.Asset;
            }
        }

        return null;
    }
}
