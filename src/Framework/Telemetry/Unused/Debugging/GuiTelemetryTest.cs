namespace Orvel.Analytics.Debugging;

/// <summary>Buttons for trying contexts and events by hand.</summary>
public sealed partial class GuiTelemetryTest : Behaviour
{
    [Copied] public bool _enableTelemetry = true;

    private static int AnyNumber => Randoms.Game.Range(0, 10_000);

    protected override void OnFrame()
    {
        var row = 0;
        if (IsPressed(_enableTelemetry ? "Telemetry Enabled: True" : "Telemetry Enabled: False")) _enableTelemetry = !_enableTelemetry;
        if (IsPressed("Start Context")) StartContext();
        if (IsPressed("Pick Car")) AddSample("Car", "Racer");
        if (IsPressed("Pick Track")) AddSample("Track", "Loop");
        if (IsPressed("End Context")) OrvelTelemetry.EndContext();
        if (IsPressed("Clear Context")) OrvelTelemetry.ClearContext();
        if (IsPressed("Get full Context")) Log.Info("Full Context = " + OrvelTelemetry.GetFullContext());
        if (IsPressed("UI Button")) OrvelTelemetry.LogEvent("GO_TO_MAIN_MENU", new() { ["Full Context"] = OrvelTelemetry.GetFullContext() });

        bool IsPressed(string text) => Overlay.Button(new Rect(8f, 8f + 48f * row++, 240f, 40f), text);
    }

    private static void AddSample(string name, string word)
    {
        var sample = new TelemetryEvent(name);
        sample.AddParameter(name + "Name", word + AnyNumber);
        OrvelTelemetry.GetCurrentContext()?.AddEvent(sample);
    }

    private void StartContext()
    {
        var context = new TelemetryContext("Orvel Telemetry Test" + AnyNumber, true);
        OrvelTelemetry.StartContext(context);
        if (_enableTelemetry) OrvelTelemetry.LogEvent(context.ContextName);
    }
}
