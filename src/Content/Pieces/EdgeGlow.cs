using Orvel.Content.Materials;
using Orvel.Gameplay.Tracks;

namespace Orvel.Content.Pieces;

/// <summary>The light that the glowing edges of a road throw on the ground beside it.</summary>
internal static class EdgeGlow
{
    private const float Inside = 0.46f;
    private const float Outside = 0.86f;
    private const float Height = 0.458f;
    private const float StepLength = 0.25f;

    // Above this height of the road there is no light left on the ground.
    private const float Highest = 0.3f;

    private static readonly Color s_color = new(0.12f, 0.55f, 1f, 0.5f);

    public static void Add(TrackPath path, Transform home)
    {
        var steps = Math.Max(2, Numbers.RoundToInt(path.Length / StepLength));
        var mesh = new Mesh { Name = "Edge glow", Vertices = new Vector3[(steps + 1) * 4], Colors = new Color[(steps + 1) * 4] };
        var triangles = new List<int>();
        for (var step = 0; step <= steps; step++)
        {
            AddRow(mesh, step * 4, path, step / (float)steps);
            if (step == 0) continue;
            for (var side = 0; side < 4; side += 2)
            {
                var at = step * 4 + side;
                triangles.AddRange([at - 4, at, at + 1, at - 4, at + 1, at - 3]);
            }
        }

        (mesh.Normals, mesh.UVs, mesh.Triangles) = (new Vector3[mesh.Vertices.Length], new Vector2[mesh.Vertices.Length], [triangles.ToArray()]);
        mesh.Apply();
        var shown = new SceneObject("Edge glow", home).Add<MeshRenderer>();
        (shown.Mesh, shown.SharedMaterial, shown.CastsShadow, shown.ReceivesShadow) = (mesh, ToyMaterials.Halo, false, false);
    }

    private static void AddRow(Mesh mesh, int first, TrackPath path, float ratio)
    {
        var place = path.GetPointOnPath(ratio, PathSpace.Local);
        var right = Vector3.Cross(Vector3.UnitY, path.GetLocalForward(ratio).WithY(0f)).Normalized();
        var strength = 1f - Numbers.Clamp01((place.Y - 0.5f) / Highest);
        ReadOnlySpan<float> sides = [-Inside, -Outside, Inside, Outside];
        for (var i = 0; i < 4; i++)
        {
            mesh.Vertices[first + i] = (place + right * sides[i]).WithY(Height);
            mesh.Colors[first + i] = s_color.WithAlpha(i % 2 == 0 ? s_color.A * strength : 0f);
        }
    }
}
