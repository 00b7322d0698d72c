using System.Diagnostics;
using static SDL.SDL3;

namespace Orvel.Engine;

/// <summary>Measures the frames and holds them back where presenting doesn't wait for the screen.</summary>
internal sealed class FramePacer
{
    private long _last = Stopwatch.GetTimestamp();

    /// <summary>Seconds since the last call.</summary>
    public float Measure()
    {
        var now = Stopwatch.GetTimestamp();
        var seconds = (float)Stopwatch.GetElapsedTime(_last, now).TotalSeconds;
        _last = now;
        return seconds;
    }

    /// <summary>Waits until the frame has lasted as long as the display's picture.</summary>
    public void Wait(float refreshRate)
    {
        // A little less than a picture: a screen with a beat of its own then decides alone.
        var left = 0.97 / refreshRate - Stopwatch.GetElapsedTime(_last).TotalSeconds;
        if (left > 0) SDL_DelayPrecise((ulong)(left * 1e9));
    }
}
