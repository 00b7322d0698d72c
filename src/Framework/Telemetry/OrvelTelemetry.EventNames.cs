using System.Collections;
using System.IO;
using Orvel.Json;

namespace Orvel.Analytics;

// The names of all events that were ever reported, kept in a file while the configuration asks for it.
public static partial class OrvelTelemetry
{
    private const int MostEventNameBytes = 1 << 20;

    private static readonly PerEngine<Hashtable> s_telemetryEventNames = new(() => []);
    private static readonly PerEngine<List<ISavedEventHandler>> s_savedEventHandlers = new(() => []);

    /// <summary>Each name with 1 when it was last reported past the lists of allowed events, else 0.</summary>
    public static Hashtable TelemetryEventNames => s_telemetryEventNames.Value;

    private static string EventNamesPath => Path.Combine(Device.PersistentFolder, "TelemetryEvents.json");

    public static void AddSavedEventHandler(ISavedEventHandler handler) => Add(s_savedEventHandlers.Value, handler);

    public static int GetTotalEventCounts() => TelemetryEventNames.Count;

    private static void SaveEventNames(string eventName, bool ignoreWhitelist)
    {
        if (!Configuration.IsEventNameCollectionEnabled) return;
        TelemetryEventNames[eventName] = ignoreWhitelist ? 1 : 0;
        try
        {
            File.WriteAllText(EventNamesPath, OrvelJson.JSONEncode(TelemetryEventNames, true));
        }
        catch (Exception failure) when (failure is IOException or UnauthorizedAccessException)
        {
            Log.Warning($"The names of events can't be kept: {failure.Message}");
        }
    }

    private static void LoadLoggedEvents()
    {
        if (OrvelJson.JSONDecode(ReadEventNames()) is not Hashtable names) return;
        s_telemetryEventNames.Value = names;
        foreach (string name in names.Keys)
            Tell(s_savedEventHandlers.Value, handler => handler.OnEventLoaded(name, null, true));
    }

    // Telemetry starts also without the names.
    private static string? ReadEventNames()
    {
        try
        {
            return SafeFile.IsFit(EventNamesPath, MostEventNameBytes) ? File.ReadAllText(EventNamesPath) : null;
        }
        catch (Exception failure) when (failure is IOException or UnauthorizedAccessException)
        {
            Log.Warning($"The names of events can't be read: {failure.Message}");
            return null;
        }
    }
}
