namespace Orvel.Engine;

/// <summary>Cuts flat polygons, hollow ones too, into triangles.</summary>
public static class PolygonCutter
{
    /// <summary>Adds the triangles of a polygon whose corners run clockwise about <paramref name="normal"/>.</summary>
    public static void Cut(ReadOnlySpan<int> corners, List<Vector3> points, Vector3 normal, List<(int A, int B, int C)> triangles)
    {
        if (corners.Length == 3)
        {
            triangles.Add((corners[0], corners[1], corners[2]));
            return;
        }

        var left = new List<int>(corners.ToArray());
        while (left.Count > 3)
        {
            var ear = FindEar(left, points, normal);
            triangles.Add((left[(ear + left.Count - 1) % left.Count], left[ear], left[(ear + 1) % left.Count]));
            left.RemoveAt(ear);
        }

        triangles.Add((left[0], left[1], left[2]));
    }

    // The bluntest triangle that fits: slim ones shade and clip badly.
    private static int FindEar(List<int> left, List<Vector3> points, Vector3 normal)
    {
        int best = -1, flattest = 0;
        float bestShape = 0f, flattestArea = float.MaxValue;
        for (var i = 0; i < left.Count; i++)
        {
            Vector3 a = points[left[(i + left.Count - 1) % left.Count]], b = points[left[i]], c = points[left[(i + 1) % left.Count]];
            var area = Vector3.Dot(Vector3.Cross(b - a, c - a), normal);
            if (MathF.Abs(area) < flattestArea)
            {
                flattest = i;
                flattestArea = MathF.Abs(area);
            }

            var shape = area / (Vector3.DistanceSquared(a, b) + Vector3.DistanceSquared(b, c) + Vector3.DistanceSquared(c, a));
            if (shape > bestShape && IsFree(left, points, normal, i, a, b, c))
            {
                best = i;
                bestShape = shape;
            }
        }

        return best >= 0 ? best : flattest;
    }

    private static bool IsFree(List<int> left, List<Vector3> points, Vector3 normal, int ear, Vector3 a, Vector3 b, Vector3 c)
    {
        for (var i = 0; i < left.Count; i++)
        {
            if (i == ear || i == (ear + 1) % left.Count || i == (ear + left.Count - 1) % left.Count) continue;
            var point = points[left[i]];
            if (IsRight(a, b, point, normal) && IsRight(b, c, point, normal) && IsRight(c, a, point, normal)) return false;
        }

        return true;
    }

    private static bool IsRight(Vector3 from, Vector3 to, Vector3 point, Vector3 normal) =>
        Vector3.Dot(Vector3.Cross(to - from, point - from), normal) > 0f;
}
