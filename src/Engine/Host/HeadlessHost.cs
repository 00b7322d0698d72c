namespace Orvel.Engine;

/// <summary>Runs an engine without a window: frames of one length, as fast as they go. For tests and simulation.</summary>
public sealed class HeadlessHost(GameEngine engine)
{
    /// <summary>Seconds of one frame: those of the engine's options, else a sixtieth.</summary>
    public float Step { get; } = engine.Options.FixedStep ?? 1f / 60f;

    /// <summary>Runs so many frames, or fewer when the game quits.</summary>
    public void RunFrames(int count)
    {
        for (var i = 0; i < count && !engine.IsQuitting; i++) engine.Step(Step);
    }

    /// <summary>Runs so many seconds of the engine's clock.</summary>
    public void RunSeconds(float seconds) => RunFrames(Numbers.RoundToInt(seconds / Step));

    /// <summary>Runs until the condition holds after a frame; false when the game quit or the longest time passed before.</summary>
    public bool RunUntil(Func<bool> condition, float longest = 60f)
    {
        var end = engine.Clock.RealTime + longest;
        while (!condition())
        {
            if (engine.IsQuitting || engine.Clock.RealTime >= end) return false;
            engine.Step(Step);
        }

        return true;
    }

    /// <summary>Runs until the game quits.</summary>
    public void Run() => RunFrames(int.MaxValue);
}
