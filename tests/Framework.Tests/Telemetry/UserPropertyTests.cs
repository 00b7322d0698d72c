using Orvel.Analytics;
using Orvel.Analytics.Services;
using Orvel.Analytics.Services.Properties;

namespace Orvel.Framework.Tests.Telemetry;

public sealed class UserPropertyTests : EngineTest, IUserPropertyHandler
{
    private readonly RecordingTelemetryService _service = new();
    private readonly List<string> _heard = [];

    public UserPropertyTests()
    {
        OrvelTelemetry.SetUserProperty("early", "1");
        TelemetryServiceManager.Add(_service);
        OrvelTelemetry.AddUserPropertyHandler(this);
        _service.Calls.Clear();
    }

    [Fact]
    public void Services_get_all_properties_in_capitals_and_listeners_hear_the_callers_key()
    {
        Assert.Equal("1", _service.Properties["EARLY"]);
        OrvelTelemetry.SetUserProperty("device_tier", "HIGH");
        OrvelTelemetry.SetUserProperty("nothing", (string?)null);
        Assert.Equal(("HIGH", "null"), (_service.Properties["DEVICE_TIER"], _service.Properties["NOTHING"]));
        Assert.Equal(["device_tier=HIGH", "nothing=null"], _heard);
        TelemetryServiceManager.RemoveUserProperty("device_tier");
        Assert.Null(TelemetryServiceManager.GetUserProperty("Device_Tier"));
        Assert.DoesNotContain("DEVICE_TIER", _service.Properties);
        OrvelTelemetry.SetUserProperty(null, "lost");
        TelemetryServiceManager.RemoveUserProperty(null);
        Assert.Null(TelemetryServiceManager.GetUserProperty(null));
    }

    [Fact]
    public void A_property_that_is_a_function_is_asked_each_time_unless_a_fixed_one_hides_it()
    {
        var stars = 1;
        OrvelTelemetry.SetUserProperty("stars", () => stars.ToString());
        OrvelTelemetry.SetUserProperty("broken", () => throw new InvalidOperationException());
        stars = 2;
        OrvelTelemetry.UpdateUserProperties();
        Assert.Equal(("2", "null"), (_service.Properties["STARS"], _service.Properties["BROKEN"]));
        OrvelTelemetry.SetUserProperty("Stars", "fixed");
        Assert.Equal("fixed", _service.Properties["STARS"]);
        Assert.Equal("fixed", TelemetryServiceManager.GetUserProperty("stars"));
    }

    [Fact]
    public void Many_properties_are_sent_once_without_the_missing_ones()
    {
        OrvelTelemetry.SetUserProperties(new Dictionary<string, object?> { ["laps"] = 3, ["none"] = null, ["speed"] = 1.5f });
        Assert.Equal("update", _service.TakeCalls());
        Assert.Equal(("3", "1.5"), (_service.Properties["LAPS"], _service.Properties["SPEED"]));
        Assert.DoesNotContain("NONE", _service.Properties);
        Assert.Equal(["laps=3", "speed=1.5"], _heard);
    }

    [Fact]
    public void Adding_and_appending_are_left_to_the_active_services()
    {
        OrvelTelemetry.AddUserProperty("tracks", []);
        OrvelTelemetry.AppendUserProperty("tracks", []);
        Assert.Equal("add to tracks, append to tracks", _service.TakeCalls());
        Assert.Equal(["tracks", "tracks"], _heard);
        Assert.Null(TelemetryServiceManager.GetUserProperty("tracks"));
    }

    [Fact]
    public void Properties_are_written_as_one_text()
    {
        var properties = new UserProperties();
        properties.Set("B", () => "2");
        properties.Set("A", "1");
        properties.Set("", "ignored");
        Assert.Equal("UserProperties {m_Properties=\"B: '2', A: '1'\"}", properties.ToString());
        properties.ClearAll();
        Assert.Empty(properties.KeyValuePairs);
    }

    void IUserPropertyHandler.OnUserPropertyUpdated(string name, string value) => _heard.Add($"{name}={value}");

    void IUserPropertyHandler.OnUserPropertyUpdated(string name, Dictionary<string, string?>? parameters) => _heard.Add(name);
}
