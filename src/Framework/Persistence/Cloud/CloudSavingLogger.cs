using System.Globalization;
using Orvel.Analytics;
using Orvel.Debugging;

namespace Orvel.Saving.Cloud;

/// <summary>Tells the steps of cloud saving, when its configuration asks for that.</summary>
public sealed class CloudSavingLogger
{
    public const string Tag = "CloudSaving";

    private const string TelemetryHttpError = "CloudSavingHttpError";

    public bool DisplayLogs { get; set; }

    public void Log(string message)
    {
        if (DisplayLogs) Vudiror.Log(Tag, message);
    }

    /// <summary>For the steps that don't depend on <see cref="DisplayLogs"/>.</summary>
    internal static void LogAlways(string message) => Vudiror.Log(Tag, $"-CloudSaving- {message}");

    /// <summary>
    /// What every failed request entails: faults of the server and requests that were too large are reported, and the next read is warned.
    /// </summary>
    /// <param name="location">The request's name in the telemetry.</param>
    internal static void Report(CloudRequestError error, string location, string tooLargeMessage)
    {
        if (error.IsTooLarge) Vudiror.LogError(Tag, tooLargeMessage);
        if (error.IsServerFault) CloudFlags.SendLocalDataOnLaunch = true;
        if (error.IsTooLarge || error.IsServerFault)
            OrvelTelemetry.LogEvent(
                TelemetryHttpError,
                new() { ["http_error_code"] = error.ResponseCode.ToString(CultureInfo.InvariantCulture), ["location"] = location });
    }
}
