using Orvel.Advertising.Helpers;
using Orvel.Configurations;
using Orvel.Framework.Tests.Persistence;

namespace Orvel.Framework.Tests.Ads;

public sealed class AttemptTests : IDisposable
{
    private readonly SavedGame _game = new();

    [Theory]
    [InlineData("FR", 2)]
    [InlineData("DE", 1)]
    public void Attempts_are_counted_across_launches_until_the_country_changes(string nextCountry, int count)
    {
        Assert.Equal(1, StartAndAttempt("FR"));
        _game.Restart();
        Assert.Equal(count, StartAndAttempt(nextCountry));
    }

    public void Dispose() => _game.Dispose();

    private static int StartAndAttempt(string country)
    {
        DataServerClient.IsOffline = true;
        DataServerClient.Locale.SetCountryCode(country);
        Resources.Register(
            "Configs/AdvertisementHelper", static () => new TextAsset("AdvertisementHelper", """{"Enabled": true, "Version": "1.0"}"""));
        AdvertisementHelper.Initialize();
        AdvertisementHelper.LocationBeingShown = "Menu";
        return AdvertisementHelper.IncreaseAttempt();
    }
}
