namespace Orvel.Racing.Grids;

/// <summary>Three sine waves, one for each axis, each within its own period.</summary>
internal struct Swing
{
    private Vector3 _phase;

    /// <summary>Moves on and answers the waves' heights, from -1 to 1. A frequency that isn't positive is no motion.</summary>
    /// <param name="frequency">In radians a second.</param>
    /// <param name="offset">In turns.</param>
    public Vector3 Advance(float deltaTime, Vector3 frequency, float offset)
    {
        _phase += Vector3.Max(frequency, Vector3.Zero) * deltaTime;
        _phase -= Vector3.Truncate(_phase / MathF.Tau) * MathF.Tau;
        return Vector3.Sin(_phase + new Vector3(offset * MathF.Tau));
    }
}
