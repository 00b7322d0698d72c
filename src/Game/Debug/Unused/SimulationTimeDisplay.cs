using System.Diagnostics;
using Orvel.Debugging;

namespace Orvel.Racing.Debug;

/// <summary>A stopwatch for parts of the simulation.</summary>
public sealed class SimulationTimeDisplay : Component
{
    private static readonly PerEngine<Stopwatch> s_StopWatch = new(static () => new Stopwatch());
    private static readonly PerEngine<float> s_SimulationTime = new(static () => 0f);

    /// <summary>The last recording, in milliseconds.</summary>
    public static float SimulationTime => s_SimulationTime.Value;

    public static void StartRecording() => s_StopWatch.Value.Restart();

    public static void StopRecording(bool printToConsole)
    {
        s_StopWatch.Value.Stop();
        s_SimulationTime.Value = (float)s_StopWatch.Value.Elapsed.TotalMilliseconds;
        if (printToConsole) Vudiror.Log($"[Simulation Time Display] Recorded time: {SimulationTime}");
    }
}
