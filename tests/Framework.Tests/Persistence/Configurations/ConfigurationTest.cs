using Orvel.Configurations;
using Orvel.Initialization;
using Orvel.Json;

namespace Orvel.Framework.Tests.Persistence.Configurations;

/// <summary>An engine with configuration documents and settings in its content.</summary>
public abstract class ConfigurationTest(EngineOptions? options = null) : EngineTest(options)
{
    protected static ConfigurationsSettings Settings { get; private set; } = null!;

    protected static void BuildIn(string key, string json) => Resources.Register("Configs/" + key, () => new TextAsset(key, json));

    protected static void Set(ConfigurationsSettings settings)
    {
        Settings = settings;
        Resources.Register("Initialization/FrameworkSettings", () => new FrameworkSettings { Settings = [settings] });
    }

    /// <summary>Starts the client as the app that ships does.</summary>
    protected static void StartOffline()
    {
        DataServerClient.IsOffline = true;
        DataServerClient.Instance.Initialize(ConfigurationsSettings.Current);
    }

    protected static ToyConfiguration Load(Action<ToyConfiguration>? prepare = null)
    {
        var toys = DynamicConfiguration.Create<ToyConfiguration>();
        prepare?.Invoke(toys);
        toys.Load();
        return toys;
    }
}

/// <summary>Remembers what happened to it.</summary>
public sealed partial class ToyConfiguration : FilterableConfiguration
{
    public ToyConfiguration()
    {
        Updated += _ => Heard.Add($"updated to {Wheels}");
        ServerResponseReceived += _ => Heard.Add("answer");
        ErrorReceived += _ => Heard.Add("error");
    }

    public List<string> Heard { get; } = [];

    public int Wheels { get; private set; } = 4;

    public bool KeepsNoCopy { get; set; }

    protected override string Key => "Toys";

    protected override bool IsCacheEnabled => !KeepsNoCopy;

    protected override void LoadFromJsonFile(JsonFile document) => Wheels = document.GetIntValue(nameof(Wheels), 4);

    protected override void OnVersionChanged(Version previous, Version current) => Heard.Add($"{previous} became {current}");

    public void Take(string json)
    {
        var document = new JsonFile();
        document.ParseFromString(json);
        Reload(document);
    }
}
