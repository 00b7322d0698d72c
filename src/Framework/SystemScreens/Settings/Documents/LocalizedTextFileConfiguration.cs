using System.Collections;
using System.Linq;
using Orvel.Configurations;
using Orvel.Core;
using Orvel.Debugging;
using Orvel.Json;
using Orvel.Localization;
using Orvel.SystemUi;

namespace Orvel.Settings;

/// <summary>A long text in several languages.</summary>
public abstract class LocalizedTextFileConfiguration : FilterableConfiguration
{
    public const string DefaultLanguageCode = "en";

    private readonly Dictionary<string, string> _content = [];

    public string Title => OTKText.GetLocalizedText(TitleLocalizationKey, "") ?? "";

    public string Text => GetLocalizedContent();

    protected abstract string TitleLocalizationKey { get; }

    /// <summary>The text of exactly the player's locale, else the English one.</summary>
    public string GetLocalizedContent()
    {
        var id = CoreServices.Get<ILocalizationService>()?.Locale?.ID ?? "";
        if (_content.TryGetValue(id, out var text)) return text;
        Vudiror.LogWarningFormat(
            nameof(LocalizedTextFileConfiguration), "No localized content found for \"{0}\"; defaulting to \"{1}\".", id, DefaultLanguageCode);
        if (!_content.TryGetValue(DefaultLanguageCode, out text)) Log.Error($"No content found for {id}");
        return text ?? "";
    }

    protected override void Reload(JsonFile? document)
    {
        if (document is { IsNoTable: true })
            Vudiror.LogErrorFormat(nameof(LocalizedTextFileConfiguration), "Could not load {0} from config file.", Key);
        base.Reload(document);
    }

    protected override void LoadFromJsonFile(JsonFile document)
    {
        _content.Clear();
        foreach (DictionaryEntry entry in document.Values)
            if (entry is { Key: string id, Value: Hashtable table })
                _content[id] = string.Concat((table["Content"] as ArrayList ?? []).ToArray().Select(static line => $"{line as string}\n"));
    }
}

public sealed class PrivacyPolicyConfiguration : LocalizedTextFileConfiguration
{
    protected override string Key => "PrivacyPolicy";

    protected override string TitleLocalizationKey => "SETTINGS_PRIVACY_POLICY_BUTTON";
}

public sealed class UserAgreementConfiguration : LocalizedTextFileConfiguration
{
    protected override string Key => "UserAgreement";

    protected override string TitleLocalizationKey => "SETTINGS_USER_AGREEMENT_BUTTON";
}

public sealed class HelpAndFaqConfiguration : LocalizedTextFileConfiguration
{
    protected override string Key => "HelpAndFaq";

    protected override string TitleLocalizationKey => "SETTINGS_HELP_BUTTON";
}
