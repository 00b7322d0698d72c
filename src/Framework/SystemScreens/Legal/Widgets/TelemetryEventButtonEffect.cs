using Orvel.SystemUi;

namespace Orvel.Legal;

/// <summary>Reports that the notice was confirmed.</summary>
public sealed class TelemetryEventButtonEffect : OTKButtonEffect
{
    protected override void OnButtonReleased(IOTKButton button) => LegalPopupTelemetry.LogEvent(LegalPopupTelemetry.Events.ConfirmPressed);
}
