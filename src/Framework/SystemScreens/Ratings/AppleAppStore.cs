using System.Collections;
using System.Text.RegularExpressions;

namespace Orvel.Ratings;

/// <summary>The store that knows apps by a number, which must be looked up first.</summary>
public sealed class AppleAppStore : AppDistributionPlatform
{
    private const float OpeningSeconds = 0.5f;

    private static readonly PerEngine<HashSet<string>> s_opening = new(() => []);

    /// <summary>Where the number is asked for.</summary>
    public string LookupUri { get; set; } = "";

    public override void OpenProductPage(string appIdentifier, Dictionary<string, string>? parameters)
    {
        var query = QueryFor("bundleId", appIdentifier, parameters);
        if (RateThisAppManager.IsInstanceNull) return;
        if (s_opening.Value.Add(appIdentifier)) RateThisAppManager.Instance.StartRoutine(LookUp(appIdentifier, query));
        else Log.Warning($"Cannot open {appIdentifier} product page due to it already opening or being open.");
    }

    private IEnumerator LookUp(string appIdentifier, string query)
    {
        var request = WebRequest.Get(LookupUri + query).Send();
        yield return request;
        if (request.Outcome == WebOutcome.Success && Regex.Match(request.Text, "\"trackId\":(?<TrackID>[0-9]+)") is { Success: true } found)
        {
            Open(found.Groups["TrackID"].Value + query);
            yield return Wait.Seconds(OpeningSeconds);
        }

        s_opening.Value.Remove(appIdentifier);
    }
}
