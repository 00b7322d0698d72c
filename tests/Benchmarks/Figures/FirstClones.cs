using System.Diagnostics;

namespace Orvel.Benchmarks;

/// <summary>
/// The mean of the first 300 clones that a program makes, compiling included. Each is destroyed again: what a growing heap costs is another matter.
/// </summary>
internal sealed class FirstClones() : FreshFigure("clone-first-300", "ms")
{
    private const int Clones = 300;

    public override double MeasureFresh()
    {
        using var engine = new GameEngine(new EngineOptions { FixedStep = 1f / 60f });
        engine.Resources.RegisterTemplate("Piece", SampleTree.Build);
        var template = engine.Resources.Load<SceneObject>("Piece")!;
        var start = Stopwatch.GetTimestamp();
        for (var i = 0; i < Clones; i++) template.Clone().DestroyNow();
        return Stopwatch.GetElapsedTime(start).TotalMilliseconds / Clones;
    }
}
