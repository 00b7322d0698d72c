using System.Diagnostics;

namespace Orvel.Engine;

/// <summary>The times of the frame, in seconds.</summary>
public sealed class FrameClock
{
    /// <summary>No step is longer, however long the frame took.</summary>
    public const float LongestStep = 0.1f;

    private readonly long _start = Stopwatch.GetTimestamp();
    private float _scale = 1f;
    private float _frameLength;
    private double _steppedTime;

    /// <summary>The frame's step in game time.</summary>
    public float Delta { get; private set; }

    /// <summary>The frame's step, not touched by <see cref="Scale"/>.</summary>
    public float UnscaledDelta { get; private set; }

    /// <summary>Game seconds a second; 0 freezes game time while frames go on.</summary>
    public float Scale
    {
        get => _scale;
        set => _scale = float.IsFinite(value)
            ? MathF.Max(0f, value)
            : throw new ArgumentOutOfRangeException(nameof(value), value, "The time scale is a number from 0 on.");
    }

    /// <summary>Game time since the start.</summary>
    public double Time { get; private set; }

    public double UnscaledTime { get; private set; }

    /// <summary>Seconds since the start, never cut short: by the wall clock, or by the frames' lengths under a host with a fixed step.</summary>
    public double RealTime => FixedStep ? _steppedTime : Stopwatch.GetElapsedTime(_start).TotalSeconds;

    /// <summary>The number of the present frame; the first is 1.</summary>
    public long FrameCount { get; private set; }

    /// <summary>
    /// Asks a window to run more than one frame for each picture, as far as time allows: for work that goes a step a frame behind a cover.
    /// </summary>
    public bool IsHurried { get; set; }

    internal bool FixedStep { get; init; }

    /// <summary>Begins a frame. What moves by <see cref="Delta"/> follows with <see cref="Advance"/>, when notices and input are read.</summary>
    internal void BeginFrame(float seconds)
    {
        _frameLength = float.IsFinite(seconds) ? MathF.Max(0f, seconds) : 0f;
        _steppedTime += _frameLength;
        FrameCount++;
    }

    internal void Advance()
    {
        UnscaledDelta = MathF.Min(_frameLength, LongestStep);
        Delta = UnscaledDelta * _scale;
        UnscaledTime += UnscaledDelta;
        Time += Delta;
    }
}
