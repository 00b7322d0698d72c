using Orvel.Core;
using Orvel.Localization;
using Orvel.Localization.Locales;
using Orvel.SystemUi;

namespace Orvel.Settings;

/// <summary>Stands for a language, in that language's letters.</summary>
public sealed class LanguageToggleButton : OTKToggleButton
{
    public Locale? Locale
    {
        get;
        set
        {
            field = value ?? throw new ArgumentNullException(nameof(value));
            if (CoreServices.Get<ILocalizationService>()?.GetFont(value, Font)?.Font is { } font) Font = font;
            Get<TelemetryButtonEffect>()?.Parameters["Localization"] = Text;
        }
    }
}
