namespace Orvel.Ratings;

/// <summary>The store that asks for ratings itself, through a plugin.</summary>
public sealed class GooglePlay : AppDistributionPlatform
{
    internal const string Plugin = "com.RateThisApp.RateThisAppWrapper";
    internal const string RateMethod = "TryRate";

    private readonly PluginObject _rtaWrapper = new(Plugin);

    public override void OpenProductPage(string appIdentifier, Dictionary<string, string>? parameters) =>
        Open(QueryFor("id", appIdentifier, parameters));

    public override void TriggerRating()
    {
        RateThisAppManager.SendRateThisAppEvent();
        _rtaWrapper.Call(RateMethod);
    }
}
