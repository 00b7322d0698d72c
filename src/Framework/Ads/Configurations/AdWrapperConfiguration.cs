using System.Collections;
using System.Linq;
using Orvel.Configurations;
using Orvel.Extensions;
using Orvel.Json;
using static Orvel.Advertising.AdConfig;

namespace Orvel.Advertising.Configurations;

/// <summary>
/// What one service may show, and when. It is asked for anew at every start, and the service is off until it has arrived. The keys are named like the
/// properties. A list that a later document leaves out stays; any other value goes back to its default.
/// </summary>
public abstract class AdWrapperConfiguration : FilterableConfiguration
{
    private const string MisspeltFirstRunKey = "IntersitialsFirstRun";

    private Hashtable _values = [];

    public bool Enabled => _values.GetValue(nameof(Enabled), false);

    public string SDKPrimaryID => _values.GetValue(nameof(SDKPrimaryID), "");

    public string SDKSecondaryID => _values.GetValue(nameof(SDKSecondaryID), "");

    public bool TestModeEnabled => _values.GetValue(nameof(TestModeEnabled), false);

    /// <summary>Only what was preloaded is shown; otherwise a show loads first.</summary>
    public bool PreloadRequired => _values.GetValue(nameof(PreloadRequired), true);

    public bool PreloadOnInitialize => _values.GetValue(nameof(PreloadOnInitialize), false);

    public bool UseAdvertisementButton => _values.GetValue(nameof(UseAdvertisementButton), false);

    public bool ShowExitGate => _values.GetValue(nameof(ShowExitGate), true);

    /// <summary>Interstitials may show at the very first launch.</summary>
    public bool InterstitialsFirstRun => _values.GetValue(_values.ContainsKey(nameof(InterstitialsFirstRun)) ? nameof(InterstitialsFirstRun) : MisspeltFirstRunKey, false);

    /// <summary>Seconds that the source has to answer.</summary>
    public int AdHandlerWaitTime => _values.GetValue(nameof(AdHandlerWaitTime), 10);

    /// <summary>Seconds after which an advertisement that doesn't end counts as seen.</summary>
    public int AdHandlerCleanupTimer => _values.GetValue(nameof(AdHandlerCleanupTimer), 30);

    /// <summary>Of all play time.</summary>
    public int MinutesBeforeFirstAd => _values.GetValue(nameof(MinutesBeforeFirstAd), 0);

    public int SecondsBeforeFirstAdForSession => _values.GetValue(nameof(SecondsBeforeFirstAdForSession), 0);

    public IReadOnlyList<AdEntry> Locations { get; private set; } = [AdEntry.Empty];

    /// <summary>The timers don't hold at these.</summary>
    public IReadOnlyList<string> IgnoreTimeLocations { get; private set; } = [];

    public IReadOnlyList<string> IgnoreFrequencies { get; private set; } = [];

    public IReadOnlyList<string> Parameters { get; private set; } = [];

    protected override bool IsCacheEnabled => false;

    /// <summary>Unless its location has an entry.</summary>
    public void AddLocation(AdEntry entry)
    {
        if (!Locations.Any(known => known.Location == entry.Location)) Locations = [.. Locations, entry];
    }

    protected override void LoadFromJsonFile(JsonFile document)
    {
        _values = document.Values;
        if (!_values.ContainsKey(nameof(InterstitialsFirstRun)) && _values.ContainsKey(MisspeltFirstRunKey))
            Log.Warning("One of your AdWrapper configs is using the old, incorrect spelling of 'IntersitialsFirstRun'. Please correct it to 'InterstitialsFirstRun'.");
        if (_values[nameof(Locations)] is ArrayList entries) Locations = ReadEntries(entries);
        else if (_values.ContainsKey(nameof(Locations)) && _values[nameof(Locations)] is null) Locations = [AdEntry.Empty];
        IgnoreTimeLocations = _values.GetTexts(nameof(IgnoreTimeLocations)) ?? IgnoreTimeLocations;
        IgnoreFrequencies = _values.GetTexts(nameof(IgnoreFrequencies)) ?? IgnoreFrequencies;
        Parameters = _values.GetTexts(nameof(Parameters)) ?? Parameters;
    }

    private List<AdEntry> ReadEntries(ArrayList items)
    {
        var isStatic = _values.GetTexts("ShowStaticInterstitialsOnly")?.Any(static country => country.ToUpperInvariant() == DataServerClient.ClientCountryCode) == true;
        List<AdEntry> entries = [];
        foreach (var item in items)
        {
            try
            {
                var entry = AdEntry.FromHashtable(item as Hashtable);
                entries.Add(entry with { ShowExitGate = ShowExitGate, EntryPoint = nameof(AdType.Interstitial), Type = isStatic ? nameof(AdType.Interstitial) : entry.Type });
            }
            catch (Exception failure) when (failure is FormatException or OverflowException)
            {
                Log.Warning($"An entry of \"{Key}\" is left out: {failure.Message}");
            }
        }

        return entries;
    }
}
