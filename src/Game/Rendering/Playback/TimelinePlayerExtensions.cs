namespace Orvel.Racing.Rendering;

/// <summary>Moves a show by hand.</summary>
public static class TimelinePlayerExtensions
{
    /// <summary>Goes forwards or backwards by some seconds, round a loop or up to an end, and poses the show there.</summary>
    public static void Step(this SequencePlayer player, float step)
    {
        ArgumentNullException.ThrowIfNull(player);
        var time = player.Time + step;
        player.Time = player.Loops && player.Length > 0f ? Modulo(time, player.Length) : Math.Clamp(time, 0f, player.Length);
        player.Evaluate();
    }

    /// <summary>From 0 to under <paramref name="n"/>, also for negative values.</summary>
    public static float Modulo(float value, float n) => (value % n + n) % n;
}
