using System.Diagnostics;

namespace Orvel.Engine;

/// <summary>The times of the frame, in seconds.</summary>
public sealed class FrameClock
{
    /// <summary>No step is longer, however long the frame took.</summary>
    public const float LongestStep = 0.1f;

    private readonly long _start = Stopwatch.GetTimestamp();
    private float _scale = 1f;

    /// <summary>The frame's step in game time.</summary>
    public float Delta { get; private set; }

    /// <summary>The frame's step, not touched by <see cref="Scale"/>.</summary>
    public float UnscaledDelta { get; private set; }

    /// <summary>Game seconds a second; 0 freezes game time while frames go on.</summary>
    public float Scale
    {
        get => _scale;
        set => _scale = MathF.Max(0f, value);
    }

    /// <summary>Game time since the start.</summary>
    public double Time { get; private set; }

    public double UnscaledTime { get; private set; }

    /// <summary>Seconds since the start by the wall clock, or by the steps under a host with a fixed step.</summary>
    public double RealTime => FixedStep ? UnscaledTime : Stopwatch.GetElapsedTime(_start).TotalSeconds;

    public long FrameCount { get; private set; }

    internal bool FixedStep { get; init; }

    internal void Advance(float step)
    {
        UnscaledDelta = Math.Clamp(step, 0f, LongestStep);
        Delta = UnscaledDelta * _scale;
        UnscaledTime += UnscaledDelta;
        Time += Delta;
        FrameCount++;
    }
}
