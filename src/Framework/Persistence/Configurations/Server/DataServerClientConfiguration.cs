using Orvel.Extensions;
using Orvel.Json;

namespace Orvel.Configurations;

/// <summary>Where the configuration server is. When it moves, it says so itself; until then the app's settings hold.</summary>
public sealed partial class DataServerClientConfiguration : FilterableConfiguration
{
    public string ProductionURL { get; private set; } = ConfigurationsSettings.Current.ProductionURL;

    /// <summary>The server for trying things out; nothing asks it.</summary>
    public string DevelopmentURL { get; private set; } = ConfigurationsSettings.Current.DevelopmentURL;

    protected override string Key => nameof(DataServerClient);

    protected override bool IsCacheEnabled => false;

    protected override void LoadFromJsonFile(JsonFile document)
    {
        if (document.Values.Count == 0) return;
        var settings = ConfigurationsSettings.Current;
        ProductionURL = document.Values.GetValue(nameof(ProductionURL), settings.ProductionURL);
        DevelopmentURL = document.Values.GetValue(nameof(DevelopmentURL), settings.DevelopmentURL);
    }
}
