using Orvel.Content.Materials;
using Orvel.Gameplay.Tracks;

namespace Orvel.Content.Pieces;

/// <summary>The light that the glowing edges of a road throw on the ground beside it.</summary>
internal static class EdgeGlow
{
    private const float Height = 0.458f;
    private const float StepLength = 0.25f;

    // Above this height of the road there is no light left on the ground.
    private const float Highest = 0.3f;

    // Bright at the edge, then a long soft end: how far from the road's middle, and how much of the light is there.
    private static readonly (float Reach, float Share)[] s_fall = [(0.46f, 1f), (0.62f, 0.4f), (1f, 0f)];

    // Corners across both sides of the road.
    private static readonly int s_row = s_fall.Length * 2;

    private static readonly Color s_color = new(0.14f, 0.58f, 1f, 0.62f);

    public static void Add(TrackPath path, Transform home)
    {
        var steps = Math.Max(2, Numbers.RoundToInt(path.Length / StepLength));
        var mesh = new Mesh { Name = "Edge glow", Vertices = new Vector3[(steps + 1) * s_row], Colors = new Color[(steps + 1) * s_row] };
        var triangles = new List<int>();
        for (var step = 0; step <= steps; step++)
        {
            AddRow(mesh, step * s_row, path, step / (float)steps);
            if (step == 0) continue;
            for (var i = 0; i < s_row; i++)
            {
                if (i % s_fall.Length == s_fall.Length - 1) continue;
                var at = step * s_row + i;
                triangles.AddRange([at - s_row, at, at + 1, at - s_row, at + 1, at + 1 - s_row]);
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
        for (var i = 0; i < s_row; i++)
        {
            var (reach, share) = s_fall[i % s_fall.Length];
            mesh.Vertices[first + i] = (place + right * (i < s_fall.Length ? -reach : reach)).WithY(Height);
            mesh.Colors[first + i] = s_color.WithAlpha(s_color.A * strength * share);
        }
    }
}
