namespace Orvel.Engine;

internal static class Triangles
{
    /// <summary>The point of a triangle that lies nearest to another point.</summary>
    public static Vector3 ClosestPoint(Vector3 point, Vector3 a, Vector3 b, Vector3 c)
    {
        Vector3 ab = b - a, ac = c - a, ap = point - a;
        float d1 = Vector3.Dot(ab, ap), d2 = Vector3.Dot(ac, ap);
        if (d1 <= 0f && d2 <= 0f) return a;
        var bp = point - b;
        float d3 = Vector3.Dot(ab, bp), d4 = Vector3.Dot(ac, bp);
        if (d3 >= 0f && d4 <= d3) return b;
        var beyondAb = d1 * d4 - d3 * d2;
        if (beyondAb <= 0f && d1 >= 0f && d3 <= 0f) return a + ab * (d1 / (d1 - d3));
        var cp = point - c;
        float d5 = Vector3.Dot(ab, cp), d6 = Vector3.Dot(ac, cp);
        if (d6 >= 0f && d5 <= d6) return c;
        var beyondAc = d5 * d2 - d1 * d6;
        if (beyondAc <= 0f && d2 >= 0f && d6 <= 0f) return a + ac * (d2 / (d2 - d6));
        var beyondBc = d3 * d6 - d5 * d4;
        if (beyondBc <= 0f && d4 - d3 >= 0f && d5 - d6 >= 0f) return b + (c - b) * ((d4 - d3) / (d4 - d3 + d5 - d6));
        var scale = 1f / (beyondAb + beyondAc + beyondBc);
        return a + ab * (beyondAc * scale) + ac * (beyondAb * scale);
    }
}
