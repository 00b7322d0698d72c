using BenchmarkDotNet.Attributes;

namespace Orvel.Benchmarks;

/// <summary>Copying the sample tree, for a closer look than the quick run gives.</summary>
[MemoryDiagnoser]
public class CloneBenchmarks
{
    private GameEngine? _engine;
    private SceneObject? _template;

    [GlobalSetup]
    public void Start()
    {
        _engine = new GameEngine(new EngineOptions { FixedStep = 1f / 60f });
        _engine.Resources.RegisterTemplate("Piece", SampleTree.Build);
        _template = _engine.Resources.Load<SceneObject>("Piece");
    }

    [GlobalCleanup]
    public void Stop() => _engine?.Dispose();

    [Benchmark]
    public void CloneAndDestroy() => _template!.Clone().DestroyNow();
}
