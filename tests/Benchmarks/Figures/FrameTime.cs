namespace Orvel.Benchmarks;

/// <summary>A frame with 1,000 behaviours that each have a frame call.</summary>
internal sealed class FrameTime() : Figure("frame-1000-behaviours", "ms")
{
    public override double Measure()
    {
        using var engine = Spinner.Fill(1000);
        return TimeWarm(1000, () => engine.Step(1f / 60f));
    }
}
