using System.Linq;
using Orvel.WebViews;

namespace Orvel.Ratings;

/// <summary>A store: how it is asked for a rating, and how its pages are found.</summary>
public abstract class AppDistributionPlatform
{
    private static readonly PerEngine<RateThisAppConfiguration?> s_config = new(() => null);

    public string BaseProductPageUri { get; set; } = "";

    public static AppDistributionPlatform Create(RateThisAppConfiguration config)
    {
        ArgumentNullException.ThrowIfNull(config);
        s_config.Value = config;
        return new GooglePlay { BaseProductPageUri = config.Url };
    }

    public static void ShowPrompt() => new RateThisAppDialogBuilder { UseAgeGate = s_config.Value?.UseAgeGate ?? true }.Show();

    /// <summary>Keys and values are escaped.</summary>
    public static string? ToQueryString(Dictionary<string, string>? parameters) => parameters switch
    {
        null => null,
        { Count: 0 } => "",
        _ => "?" + string.Join('&', parameters.Select(static pair => $"{Uri.EscapeDataString(pair.Key)}={Uri.EscapeDataString(pair.Value)}")),
    };

    public abstract void OpenProductPage(string appIdentifier, Dictionary<string, string>? parameters);

    public virtual void TriggerRating() => ShowPrompt();

    /// <summary>The query of the parameters and of the app under the store's key for it.</summary>
    protected static string QueryFor(string key, string appIdentifier, Dictionary<string, string>? parameters)
    {
        ArgumentNullException.ThrowIfNull(appIdentifier);
        return ToQueryString(new Dictionary<string, string>(parameters ?? []) { [key] = appIdentifier })!;
    }

    protected void Open(string rest)
    {
        if (WebAddress.IsPage(BaseProductPageUri + rest)) Device.OpenAddress(BaseProductPageUri + rest);
    }
}
