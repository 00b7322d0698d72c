namespace Orvel.Ratings;

public sealed class AmazonAppStore : AppDistributionPlatform
{
    public override void OpenProductPage(string appIdentifier, Dictionary<string, string>? parameters) =>
        Open(QueryFor("p", appIdentifier, parameters));
}
