using System.Text.RegularExpressions;
using Orvel.SystemUi;

namespace Orvel.Settings;

/// <summary>The credits as they are written; a key in braces, such as {CREDITS_VOICES}, stands for its text.</summary>
public sealed class CreditsSection : TextSection
{
    protected override string BuildText(SettingsConfiguration configuration) =>
        Regex.Replace(
            configuration.Credits, @"\{([A-Z0-9_]+)\}", static key => OTKText.GetLocalizedText(key.Groups[1].Value, key.Value) ?? key.Value);
}
