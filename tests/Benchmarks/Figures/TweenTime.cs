namespace Orvel.Benchmarks;

/// <summary>A frame in which 1,000 tweens move, turn and size 1,000 objects, a third of them in sequences.</summary>
internal sealed class TweenTime() : Figure("tweens-1000", "ms")
{
    public override double Measure()
    {
        using var engine = new GameEngine(new EngineOptions { FixedStep = 1f / 60f });
        for (var i = 0; i < 1000; i++) Start(new SceneObject("Toy").Transform, i);
        Time(500, () => engine.Step(1f / 60f));
        return Time(2000, () => engine.Step(1f / 60f));
    }

    private static void Start(Transform toy, int i)
    {
        var place = new Vector3(i % 10, 1f, 0f);
        if (i % 3 == 0) toy.LocalMoveTo(place, 1f).Ease(Ease.InOutSine).Loop(-1, LoopKind.BackAndForth);
        else if (i % 3 == 1) toy.TurnBy(new Vector3(0f, 360f, 0f), 3f).Ease(Ease.Linear).Loop(-1, LoopKind.AddUp);
        else new TweenSequence().Append(toy.ScaleTo(1.2f, 0.5f)).Append(toy.ScaleTo(1f, 0.5f)).Wait(0.2f).Loop();
    }
}
