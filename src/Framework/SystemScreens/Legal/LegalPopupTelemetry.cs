using Orvel.Analytics;

namespace Orvel.Legal;

public static class LegalPopupTelemetry
{
    public static void LogEvent(string eventName, Dictionary<string, string?>? parameters = null) => OrvelTelemetry.LogEvent(eventName, parameters);

    public static class Events
    {
        public const string PopupShown = "LegalPopup.PopupShown";
        public const string ConfirmPressed = "LegalPopup.ConfirmPressed";
    }
}
