namespace Orvel.Benchmarks;

/// <summary>One clone of the sample tree once everything is compiled.</summary>
internal sealed class WarmClones() : Figure("clone-60-objects", "ms")
{
    public override double Measure()
    {
        using var engine = new GameEngine(new EngineOptions { FixedStep = 1f / 60f });
        engine.Resources.RegisterTemplate("Piece", SampleTree.Build);
        var template = engine.Resources.Load<SceneObject>("Piece")!;
        return TimeWarm(2000, () => template.Clone().DestroyNow());
    }
}
