using System.Collections;

namespace Orvel.Benchmarks;

/// <summary>What a frame allocates when nothing changes: behaviours run and routines wait.</summary>
internal sealed class FrameAllocation() : Figure("steady-frame-allocation", "bytes")
{
    private const int Frames = 600;

    public override double Measure()
    {
        using var engine = Spinner.Fill(1000);
        var owner = new SceneObject("Waits").Add<Spinner>();
        for (var i = 0; i < 20; i++) owner.StartRoutine(WaitOften());
        for (var i = 0; i < Frames; i++) engine.Step(1f / 60f);
        var before = GC.GetAllocatedBytesForCurrentThread();
        for (var i = 0; i < Frames; i++) engine.Step(1f / 60f);
        return (double)(GC.GetAllocatedBytesForCurrentThread() - before) / Frames;
    }

    private static IEnumerator WaitOften()
    {
        var pause = Wait.Seconds(0.1f);
        while (true)
        {
            yield return pause;
            yield return Wait.EndOfFrame;
            yield return null;
        }
    }
}
