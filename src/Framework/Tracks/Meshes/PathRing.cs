namespace Orvel.Gameplay.Tracks;

/// <summary>A place along a path with its directions, in the path's own space.</summary>
internal readonly record struct PathRing(float Ratio, Vector3 Position, Vector3 Forward, Vector3 Up)
{
    // How far to each side the direction of travel is measured, in length units; evens out the corners of the polyline.
    private const float Reach = 0.05f;

    // Directions that differ by less than 0.05 degrees are one.
    private const float SameDirection = 0.9999996f;

    /// <summary>So many stretches of equal length; optionally without the rings on which a straight road could do.</summary>
    public static List<PathRing> Sample(TrackPath path, int quads, bool skipsStraights)
    {
        var rings = new List<PathRing>(quads + 1);
        for (var i = 0; i <= quads; i++) rings.Add(At(path, (float)i / quads));
        return skipsStraights ? WithoutStraights(rings) : rings;
    }

    private static PathRing At(TrackPath path, float ratio)
    {
        var position = path.GetPointOnPath(ratio, PathSpace.Local);
        var reach = path.Length > 0f ? Reach / path.Length : 0f;
        // The ends keep to their handles, so that neighbours meet squarely.
        var way = ratio is 0f or 1f
            ? path.GetLocalForward(ratio)
            : path.GetPointOnPath(ratio + reach, PathSpace.Local) - path.GetPointOnPath(ratio - reach, PathSpace.Local);
        return new PathRing(ratio, position, way.Normalized(), path.GetUp(ratio));
    }

    private static List<PathRing> WithoutStraights(List<PathRing> rings)
    {
        List<PathRing> kept = [rings[0]];
        for (var i = 1; i < rings.Count - 1; i++)
            if (!IsStraight(kept[^1], rings[i], rings[i + 1])) kept.Add(rings[i]);
        // A mesh needs a first and a last cut that share no ring.
        if (kept.Count == 1) kept.Add(rings[rings.Count / 2]);
        kept.Add(rings[^1]);
        return kept;
    }

    private static bool IsStraight(PathRing from, PathRing middle, PathRing to) =>
        from.LooksLike(middle) && from.LooksLike(to) && Vector3.Dot((to.Position - from.Position).Normalized(), from.Forward) > SameDirection;

    private bool LooksLike(PathRing other) => Vector3.Dot(Forward, other.Forward) > SameDirection && Vector3.Dot(Up, other.Up) > SameDirection;
}
