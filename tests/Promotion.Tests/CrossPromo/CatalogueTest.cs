using System.Linq;
using Orvel.Configurations;
using Orvel.Framework.Tests.Ads;
using Orvel.OrvelNetwork;
using Orvel.OrvelNetwork.Configurations;
using Orvel.OrvelNetwork.Services;

namespace Orvel.Framework.Tests.CrossPromo;

/// <summary>Base of tests with a network whose catalogue has the apps A to F and the pinned one. The player has B and D.</summary>
public abstract class CatalogueTest : AdTest
{
    protected CatalogueTest()
    {
        DataAsset.Create<OrvelNetworkInitializer>().Initialize();
        OrvelNetworkService.UserTelemetry.ListOfInstalledApps = "B,D";
        var apps = "A B C D E F OWO".Split(' ').Select(app => $"'{app}': {{'IconURI': [{{'URI': '{app}.png'}}]}}");
        Read<OrvelNetworkCreativesConfiguration>("OrvelNetworkCreatives", $"'Creatives': {{{string.Join(',', apps)}}}");
    }

    protected static T Read<T>(string key, string values) where T : DynamicConfiguration, new()
    {
        Document(key, $"{{{values}}}");
        var configuration = DataAsset.Create<T>();
        configuration.Load();
        return configuration;
    }
}
