namespace Orvel.Downloads.Requests;

/// <summary>Measures the time between two calls. It must be ended in the unit that it was begun in.</summary>
public sealed class DurationTracker
{
    private double m_StartTime;

    public void Begin() => m_StartTime = Timestamp.GetUnixTimestamp();

    public void BeginInMilliseconds() => m_StartTime = Timestamp.GetUnixTimestampMilliseconds();

    /// <summary>The seconds since <see cref="Begin"/>. They are whole either way, since the clock is read in whole seconds.</summary>
    public double End(bool unTruncated = false) => EndAt(Timestamp.GetUnixTimestamp());

    public double EndInMilliseconds() => EndAt(Timestamp.GetUnixTimestampMilliseconds());

    /// <summary>The whole seconds so far; the measuring goes on.</summary>
    public double CurrentTimeElapsed() => Timestamp.GetUnixTimestamp() - m_StartTime;

    private double EndAt(double now)
    {
        var duration = now - m_StartTime;
        m_StartTime = 0d;
        return duration;
    }
}
