using Orvel.Content.Assets;
using static Orvel.Content.Stadiums.StadiumSize;

namespace Orvel.Content.Stadiums;

/// <summary>A big screen over the middle of each side of the stands.</summary>
internal static class StadiumScreens
{
    /// <summary>The name of each screen's frame, which holds its picture.</summary>
    public const string Name = "Screen";

    private const float Middle = 1.35f;

    private static readonly Vector2 s_size = new(3.6f, 1.8f);

    public static void AddTo(Transform parent)
    {
        var frame = Frame(8);
        frame.BuildMesh(Name).Without(-Vector3.UnitZ).Facing(Vector3.UnitZ, slot: 1);
        var far = Frame(5).BuildMesh(Name).Without(-Vector3.UnitZ).Facing(Vector3.UnitZ, slot: 1);
        var picture = Picture(s_size, Rect.Unit);
        for (var side = 0; side < 4; side++)
        {
            var screen = frame.Build(Name, parent);
            Put(screen.Transform, side / 4f, Rim.X + 0.35f, Rim.Y);
            var shown = screen.Get<MeshRenderer>()!;
            shown.CastsShadow = false;
            shown.AddLods(far);
            StadiumTemplate.Show("Picture", picture, screen.Transform, StadiumMaterials.Screen).Transform.LocalPosition =
                new Vector3(0f, Middle, 0.14f);
        }
    }

    private static ModelBuilder Frame(int bulbSides)
    {
        var frame = new ModelBuilder(StadiumMaterials.Steps) { Color = Color.FromHex("#2436A8") };
        frame.Box(0.24f, 1.2f, 0.2f, 0f).At(1.2f, 0f, -0.05f).MirrorX();
        frame.Plate(Outline.Rounded(s_size.X + 0.4f, s_size.Y + 0.4f, 0.3f), 0.25f, 0.05f).At(0f, Middle, 0f);
        frame.Plate(Outline.Circle(0.065f, bulbSides), 0.05f, 0f).At(-1.6f, Middle + s_size.Y / 2f + 0.1f, 0.14f)
            .Paint(Palette.Sun).Of(StadiumMaterials.Lights).Repeat(9, 0.4f, 0f, 0f);
        return frame;
    }

    /// <summary>A flat picture that looks along +z and shows a part of its texture.</summary>
    public static Mesh Picture(Vector2 size, Rect part)
    {
        Vector2[] corners = [new(0f, 0f), new(0f, 1f), new(1f, 1f), new(1f, 0f)];
        var mesh = new Mesh
        {
            Name = "Picture",
            Vertices = Array.ConvertAll(corners, corner => new Vector3((0.5f - corner.X) * size.X, (corner.Y - 0.5f) * size.Y, 0f)),
            UVs = Array.ConvertAll(corners, corner => new Vector2(part.X + corner.X * part.Width, part.Y + corner.Y * part.Height)),
            Normals = Array.ConvertAll(corners, static _ => Vector3.UnitZ),
            Colors = Array.ConvertAll(corners, static _ => Color.White),
            Triangles = [[0, 1, 2, 0, 2, 3]],
        };
        mesh.Apply();
        return mesh;
    }
}
