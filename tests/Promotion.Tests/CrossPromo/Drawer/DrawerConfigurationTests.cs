using Orvel.CrossPromo;
using Orvel.Saving;

namespace Orvel.Framework.Tests.CrossPromo.Drawer;

public sealed class DrawerConfigurationTests : CatalogueTest
{
    private const string AsListed = "'ShowInstalledApps': true, 'ReprioritizeInstalledApps': false,";

    [Theory]
    [InlineData("", "A B C D A", "A C")]
    [InlineData("'ShowInstalledApps': true,", "B A D C", "A C B D")]
    [InlineData("'MaxNbIconToShow': 3,", "A Unknown C E F", "A C E")]
    [InlineData(AsListed, "OWO A B C D E", "A B C D OWO E")]
    [InlineData(AsListed, "OWO A B", "A B OWO")]
    [InlineData(AsListed + "'CycleType': 'sessioncycle',", "A B C", "B C A")]
    [InlineData(AsListed + "'CycleType': 'Sideways',", "A B C", "A B C")]
    public void Apps_are_filtered_and_ordered(string settings, string listed, string shown) => Assert.Equal(shown, OrderOf(Read(settings, listed)));

    [Theory]
    [InlineData(2, "C D E A B", 3)]
    [InlineData(4, "E A B C D", 0)]
    [InlineData(9, "A B C D E", 1)]
    [InlineData(-1, "A B C D E", 1)]
    public void A_resumed_cycle_goes_on_from_the_saved_place(int saved, string shown, int next)
    {
        SaveManager.Instance.Save(CrossPromoConfiguration.AppPositionSaveKey, saved);
        var configuration = Read(AsListed + "'CycleType': 'ResumeCycle',", "A B C D E");
        configuration.SaveAppCycleSettings();
        Assert.Equal((shown, next), (OrderOf(configuration), SaveManager.Instance.Load(CrossPromoConfiguration.AppPositionSaveKey, -1)));
    }

    [Fact]
    public void A_location_keeps_its_counts_when_it_is_read_again()
    {
        var configuration = Read("'Locations': {'Here': {'MaxCountTrayOpenPerSession': 1, 'TrayOrientation': 'TOP'}, 'Odd': 3},", "A");
        configuration.Locations["Here"].CurrentCountTrayStartedOpen++;
        configuration.Load();
        var location = Assert.Single(configuration.Locations).Value;
        Assert.Equal(
            (false, true, CrossPromoUI.eScreenPosition.TOP), (location.TrayCanStartOpen, location.TrayIsAvailable, location.TrayOrientation));
    }

    [Theory]
    [InlineData(0, 1)]
    [InlineData(int.MaxValue - 1, 0)]
    [InlineData(int.MaxValue, 0)]
    public void Counters_begin_anew_before_they_overflow(int before, int after)
    {
        SaveManager.Instance.Save(CrossPromoDrawer.GameLoopsCountKey, before);
        CrossPromoDrawer.GameLoopCompleted();
        Assert.Equal(after, SaveManager.Instance.Load(CrossPromoDrawer.GameLoopsCountKey, -1));
    }

    private static CrossPromoConfiguration Read(string settings, string apps) =>
        Read<CrossPromoConfiguration>("OrvelNetworkDrawer", $"{settings} 'AppDetails': ['{apps.Replace(" ", "', '")}']");

    private static string OrderOf(CrossPromoConfiguration configuration) => string.Join(' ', configuration.AppDetails.Keys);
}
