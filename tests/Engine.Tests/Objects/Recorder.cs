namespace Orvel.Engine.Tests.Objects;

/// <summary>Writes down every lifecycle call as "name.call".</summary>
internal partial class Recorder : Behaviour
{
    private static readonly PerEngine<List<string>> s_trace = new(() => []);

    /// <summary>The call in which this one throws.</summary>
    [Copied] public string FailsIn = "";

    /// <summary>Runs inside a call, by its name.</summary>
    public readonly Dictionary<string, Action> Inside = [];

    private bool _wasSeen;

    /// <summary>All calls since the last question, in order.</summary>
    public static string Trace
    {
        get
        {
            var trace = string.Join(" ", s_trace.Value);
            s_trace.Value.Clear();
            return trace;
        }
    }

    protected override void OnCreate() => Write("create");

    protected override void OnEnable() => Write("enable");

    protected override void OnFirstFrame() => Write("first");

    // Frame calls are written once: the trace shows when they begin.
    protected override void OnFrame()
    {
        if (!_wasSeen) Write("frame");
    }

    protected override void OnLateFrame()
    {
        if (!_wasSeen) Write("late");
        _wasSeen = true;
    }

    protected override void OnDisable() => Write("disable");

    protected override void OnDestroy() => Write("destroy");

    protected override void OnAppFocus(bool focused) => Write(focused ? "focus" : "blur");

    protected override void OnAppPause(bool paused) => Write(paused ? "pause" : "resume");

    protected override void OnAppQuit() => Write("quit");

    private void Write(string call)
    {
        s_trace.Value.Add($"{Name}.{call}");
        if (Inside.TryGetValue(call, out var action)) action();
        if (call == FailsIn) throw new InvalidOperationException($"{Name} fails in {call}");
    }
}

/// <summary>Comes before all usual behaviours.</summary>
[FrameRank(-1)]
internal sealed partial class EarlyRecorder : Recorder;
