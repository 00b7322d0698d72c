namespace Orvel.Legal;

/// <summary>The rating board's badge on the legal notice.</summary>
public sealed class ESRBButtonEffect : OpenLinkButtonEffect
{
    protected override void Follow()
    {
        if (LegalRequirementsManager.Configuration?.EsrbLogo is not { CanTap: true } logo) return;
        URL = logo.Url;
        UseAgeGate = logo.UseAgeGate;
        base.Follow();
    }

    protected override void LogTelemetry()
    {
        TelemetryParameters["Logo"] = "ESRB";
        LegalPopupTelemetry.LogEvent("Logo", TelemetryParameters);
    }
}
