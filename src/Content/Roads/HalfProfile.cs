using Orvel.Gameplay.Tracks;

namespace Orvel.Content.Roads;

/// <summary>
/// Draws the right half of a cross-section, from the middle of its top round to the middle of its bottom; the left half mirrors it.
/// </summary>
internal sealed class HalfProfile
{
    private readonly List<(Color Color, int Material, Vector2[] Points)> _strips = [];

    public HalfProfile Add(Color color, int material, params ReadOnlySpan<Vector2> points)
    {
        // Bevels that a level leaves out are no strip.
        var kept = new List<Vector2>();
        foreach (var point in points)
            if (kept.Count == 0 || kept[^1] != point) kept.Add(point);
        if (kept.Count > 1) _strips.Add((color, material, [.. kept]));
        return this;
    }

    public Mesh Build(string name)
    {
        var shape = new SilhouetteBuilder();
        for (var i = 0; i < _strips.Count; i++)
        {
            var (color, material, points) = _strips[i];
            // What lies flat across the middle needs no corner there.
            if (IsFlat(points)) points = i == 0 ? [Mirrored(points[1]), points[1]] : [points[0], Mirrored(points[0])];
            shape.Add(color, material, points);
        }

        for (var i = _strips.Count - 1; i >= 0; i--)
        {
            if (IsFlat(_strips[i].Points)) continue;
            var mirrored = Array.ConvertAll(_strips[i].Points, Mirrored);
            Array.Reverse(mirrored);
            shape.Add(_strips[i].Color, _strips[i].Material, mirrored);
        }

        return shape.Build(name);
    }

    private static bool IsFlat(Vector2[] points) => points.Length == 2 && points[0].Y == points[1].Y && (points[0].X == 0f || points[1].X == 0f);

    private static Vector2 Mirrored(Vector2 point) => point * new Vector2(-1f, 1f);
}
