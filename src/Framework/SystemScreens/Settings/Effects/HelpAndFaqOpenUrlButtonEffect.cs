using System.Text.Json;

namespace Orvel.Settings;

/// <summary>Opens the help, and tells its form which computer this is.</summary>
public sealed class HelpAndFaqOpenUrlButtonEffect : UrlAltPopupButtonEffect
{
    protected override string Title => Configuration?.HelpAndFaqTitle ?? "";

    protected override string Text => Configuration?.HelpAndFaq ?? "";

    // Escaped, so that no name of a device can end the string.
    public override string ProcessJavascript(string source) =>
        $"var orvelFormData='{JsonEncodedText.Encode(Device.Platform.SystemText + "\n" + Device.Platform.Model)}';\n{source}";
}
