namespace Orvel.Engine.Tests;

/// <summary>Base of tests that need an engine: a fresh one a test, stepped by hand at 50 frames a second.</summary>
public abstract class EngineTest : IDisposable
{
    // A test whose constructor fails is never disposed, and its engine would fail all that follow.
    private static EngineTest? s_running;

    private readonly List<string> _problems = [];

    protected EngineTest(EngineOptions? options = null)
    {
        s_running?.Stop();
        Log.Written += Remember;
        Engine = new GameEngine(options ?? new EngineOptions { FixedStep = 0.02f });
        Host = new HeadlessHost(Engine);
        s_running = this;
    }

    protected GameEngine Engine { get; }

    /// <summary>Runs until something holds, or for seconds of game time.</summary>
    protected HeadlessHost Host { get; }

    /// <summary>The errors and exceptions that were logged so far.</summary>
    protected IReadOnlyList<string> Problems => _problems;

    /// <summary>Fails unless an error with these words was logged; it then no longer counts as a problem.</summary>
    protected void ExpectError(string words) => Assert.NotEqual(0, _problems.RemoveAll(problem => problem.Contains(words, StringComparison.Ordinal)));

    protected void Frames(int count)
    {
        for (var i = 0; i < count; i++) Engine.Step(0.02f);
    }

    public virtual void Dispose()
    {
        Stop();
        GC.SuppressFinalize(this);
        // The engine logs what its handlers throw and goes on, also when that is an assertion.
        Assert.DoesNotContain(_problems, static problem => problem.StartsWith("Xunit.", StringComparison.Ordinal));
    }

    private void Stop()
    {
        s_running = null;
        Engine.Dispose();
        Log.Written -= Remember;
    }

    private void Remember(LogLevel level, string message, object? about)
    {
        if (level >= LogLevel.Error) _problems.Add(message);
    }
}
