namespace Orvel.Engine;

/// <summary>What outlines and profiles share: cutting off sharp corners.</summary>
internal static class Corners
{
    private const float Sharp = 35f;

    /// <summary>Replaces a sharp corner by two points, one on each of its edges; false when the corner is blunt.</summary>
    public static bool Cut(Vector2 before, Vector2 at, Vector2 after, float bevel, out Vector2 first, out Vector2 second)
    {
        first = second = at;
        Vector2 back = before - at, on = after - at;
        float backLength = back.Length(), onLength = on.Length();
        if (backLength < 1e-6f || onLength < 1e-6f) return false;
        var straight = Vector2.Dot(back, on) / (backLength * onLength);
        if (straight < -MathF.Cos(Sharp * Numbers.DegreesToRadians)) return false;
        // Each edge gives at most a good third to the corner at either end.
        first = at + back / backLength * MathF.Min(bevel, backLength * 0.4f);
        second = at + on / onLength * MathF.Min(bevel, onLength * 0.4f);
        return true;
    }
}
