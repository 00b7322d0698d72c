namespace Orvel.Benchmarks;

/// <summary>What starting a tween allocates once others have ended and left their parts behind.</summary>
internal sealed class TweenAllocation() : Figure("tween-allocation", "bytes")
{
    private const int Tweens = 20_000;

    public override double Measure()
    {
        using var engine = new GameEngine(new EngineOptions { FixedStep = 1f / 60f });
        var toy = new SceneObject("Toy").Transform;
        Start(engine, toy);
        var before = GC.GetAllocatedBytesForCurrentThread();
        Start(engine, toy);
        return (double)(GC.GetAllocatedBytesForCurrentThread() - before) / Tweens;
    }

    private static void Start(GameEngine engine, Transform toy)
    {
        for (var i = 0; i < Tweens; i += 20)
        {
            for (var one = 0; one < 20; one++) toy.MoveTo(Vector3.One, 0.05f).Delay(0.01f).Ease(Ease.OutBack);
            engine.Step(1f / 60f);
        }
    }
}
