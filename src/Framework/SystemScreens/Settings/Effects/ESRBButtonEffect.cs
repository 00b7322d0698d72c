using Orvel.SystemUi;

namespace Orvel.Settings;

/// <summary>The rating board's badge in the settings.</summary>
public sealed class ESRBButtonEffect : UrlAltPopupButtonEffect
{
    protected override string Url => Logo.Url ?? "";

    private static ExternalLogo Logo => SettingsInitializer.Configuration?.ESRBLogo ?? default;

    protected override void OnCreate()
    {
        base.OnCreate();
        SceneObject.SetActive(Logo.Show);
    }

    protected override void OnButtonReleased(IOTKButton button)
    {
        if (!Logo.CanTap) return;
        UseAgeGate = Logo.UseAgeGate;
        base.OnButtonReleased(button);
    }
}
