using System.Diagnostics.CodeAnalysis;
using Orvel.Core;
using Orvel.Debugging;
using Orvel.Extensions;

namespace Orvel.Saving;

// Single values. A flag is the whole number 1 or 0, and true when above 0.
public sealed partial class SaveManager
{
    private const string Tag = nameof(SaveManager);

    public void Save(string key, bool value) => Save(key, value ? 1 : 0);

    /// <param name="allowICloud">Changes nothing: cloud saving decides by the key.</param>
    public void Save(string key, int val, bool allowICloud = true)
    {
        Preferences.SetInt(key, val);
        if (CoreServices.TryGet<ICloudSaving>(out var cloud)) cloud.Save(key, val, false);
    }

    /// <inheritdoc cref="Save(string, int, bool)"/>
    public void Save(string key, float val, bool allowICloud = true)
    {
        Preferences.SetFloat(key, val);
        if (CoreServices.TryGet<ICloudSaving>(out var cloud)) cloud.Save(key, val, false);
    }

    /// <inheritdoc cref="Save(string, int, bool)"/>
    public void Save(string key, string val, bool allowICloud = true)
    {
        Preferences.SetText(key, val);
        if (CoreServices.TryGet<ICloudSaving>(out var cloud)) cloud.Save(key, val, false);
    }

    public bool Load(string key, bool defaultValue) => Load(key, defaultValue ? 1 : 0) > 0;

    public int Load(string key, int defaultValue) => TryOverride<int>(key, out var value) ? value : LoadLocal(key, defaultValue);

    public float Load(string key, float defaultValue) => TryOverride<float>(key, out var value) ? value : LoadLocal(key, defaultValue);

    [return: NotNullIfNotNull(nameof(defaultValue))]
    public string? Load(string key, string? defaultValue) => TryOverride<string>(key, out var value) ? value : LoadLocal(key, defaultValue);

    /// <summary>The saved value, whatever <see cref="Overrides"/> says.</summary>
    public int LoadLocal(string key, int defaultValue) => Preferences.GetInt(key, defaultValue);

    /// <inheritdoc cref="LoadLocal(string, int)"/>
    public float LoadLocal(string key, float defaultValue) => Preferences.GetFloat(key, defaultValue);

    /// <inheritdoc cref="LoadLocal(string, int)"/>
    [return: NotNullIfNotNull(nameof(defaultValue))]
    public string? LoadLocal(string key, string? defaultValue) =>
        Preferences.KindOf(key) == PreferenceKind.Text ? Preferences.GetText(key) : defaultValue;

    public bool ContainsKey(string keyName) => Preferences.Has(keyName);

    public void Remove(string key) => Preferences.Delete(key);

    private bool TryOverride<T>(string key, [MaybeNullWhen(false)] out T value)
    {
        value = default;
        if (string.IsNullOrEmpty(key) || !Overrides.TryGetValue(key, out var given)) return false;
        if (ValueConversion.TryConvert(given, out value)) return true;
        Vudiror.LogWarningFormat(Tag, "Override {0} is invalid!", key);
        return false;
    }
}
