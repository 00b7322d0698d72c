using BenchmarkDotNet.Attributes;

namespace Orvel.Benchmarks;

/// <summary>Frames that do nothing but call behaviours.</summary>
[MemoryDiagnoser]
public class FrameBenchmarks
{
    private GameEngine? _engine;

    [Params(100, 1000, 10000)]
    public int Behaviours { get; set; }

    [GlobalSetup]
    public void Start() => _engine = Spinner.Fill(Behaviours);

    [GlobalCleanup]
    public void Stop() => _engine?.Dispose();

    [Benchmark]
    public void Frame() => _engine!.Step(1f / 60f);
}
