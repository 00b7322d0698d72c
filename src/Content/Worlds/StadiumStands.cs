using Orvel.Content.Materials;
using static Orvel.Content.Worlds.StadiumSize;

namespace Orvel.Content.Worlds;

/// <summary>The wall with its lit pictures and posts, the steps behind it, and the guests on them.</summary>
internal static class StadiumStands
{
    private static readonly Color s_step = Color.FromHex("#1E2670");
    private static readonly Color s_riser = Color.FromHex("#161C54");
    private static readonly Color s_frame = Color.FromHex("#2436A8");
    private static readonly Color s_calm = Color.FromHex("#26348E");

    // Calm ones between strong ones; signs stand on the calm.
    private static readonly Color[] s_panels = [Color.FromHex("#C83C9A"), s_calm, Color.FromHex("#2484DC"), s_calm, Color.FromHex("#7044DC"), s_calm];

    public static Mesh Walls()
    {
        var ring = new RingMesh(RadiusX, RadiusZ, Panels * RingMesh.SidesPerColor);
        ring.Add(0, new(0f, Floor - 0.1f), new(0f, 0.5f), s_frame);
        AddPanels(ring);
        ring.Add(1, new(0f, WallTop - 0.1f), new(0.03f, WallTop - 0.02f), Palette.Sky).Add(1, new(0.03f, WallTop - 0.02f), new(0.18f, WallTop), Color.FromHex("#A6E4FF"));
        for (var row = 0; row < Rows; row++)
        {
            Vector2 near = Row(row), far = Row(row + 1);
            ring.Add(0, near, new(far.X, near.Y), s_step).Add(0, new(far.X, near.Y), far, s_riser);
        }

        var back = Row(Rows);
        ring.Add(0, back, back + new Vector2(0f, 0.35f), s_frame).Add(1, back + new Vector2(0f, 0.35f), back + new Vector2(0.15f, 0.5f), Palette.Pink);
        return ring.Build("Stands");
    }

    public static Mesh Guests()
    {
        var crowd = new CrowdMesh();
        var random = new RandomSource(3);
        for (var row = Rows - 1; row >= 0; row--)
        {
            var count = 108 + row * 4;
            for (var seat = 0; seat < count; seat++)
            {
                if (random.Value < 0.12f) continue;
                var place = Row(row + 0.45f);
                var share = (seat + row % 2 * 0.5f + random.Range(-0.1f, 0.1f)) / count;
                crowd.Add(At(share, place.X, Row(row).Y), random.Range(0.95f, 1.12f), 1f - row * 0.12f);
            }
        }

        return crowd.Build();
    }

    /// <summary>Fat posts with a lamp between the pictures, and stars, bolts and wheels on them.</summary>
    public static ModelBuilder Posts()
    {
        Vector2[][] shapes = [Outline.Star(5, 0.23f, 0.115f), Outline.Path("M10 0 L0 55 L35 50 L20 100 L75 35 L40 40 L55 0 Z", 0.0042f), Outline.Gear(8, 0.2f, 0.14f)];
        var posts = new ModelBuilder(ToyMaterials.Neon) { Color = Palette.Sun };
        for (var i = 0; i < Panels; i++)
        {
            var post = At(i / (float)Panels, -0.02f, 0f);
            posts.Cylinder(0.085f, WallTop - Floor + 0.04f, 0f, 6).At(post.X, (WallTop + Floor) / 2f, post.Z).Paint(s_frame, Palette.Sky);
            posts.Ball(0.1f, 6).At(post.X, WallTop + 0.06f, post.Z).Paint(Palette.Orange, Palette.Sun);
            if (i % 2 == 0) continue;
            var sign = At((i + 0.5f) / Panels, -0.04f, (0.55f + WallTop - 0.1f) / 2f);
            posts.Plate(shapes[i / 2 % shapes.Length], 0.05f, 0f).Turn(0f, TurnAt(sign), 0f).At(sign.X, sign.Y, sign.Z);
        }

        return posts;
    }

    /// <summary>Fat little flags on the upper rim.</summary>
    public static ModelBuilder Pennants()
    {
        const int Count = 48;
        Color[] colors = [Palette.Sun, Palette.Pink, Palette.Sky, Palette.Orange, Palette.Lime];
        var pennants = new ModelBuilder(ToyMaterials.Neon);
        for (var i = 0; i < Count; i++)
        {
            var place = At(i / (float)Count, Row(Rows).X + 0.1f, Row(Rows).Y + 0.75f);
            pennants.Plate([new(-0.2f, -0.3f), new(0f, 0.3f), new(0.2f, -0.3f)], 0.05f, 0f).Turn(0f, TurnAt(place), 0f).At(place.X, place.Y, place.Z).Paint(colors[i % colors.Length]);
        }

        return pennants;
    }

    // Each has a light upper edge and grows deeper in colour below.
    private static void AddPanels(RingMesh ring)
    {
        var light = Array.ConvertAll(s_panels, static color => Color.Lerp(color, Color.White, 0.2f));
        var deep = Array.ConvertAll(s_panels, static color => color * 0.8f);
        ring.Add(1, new(0f, 0.5f), new(0.01f, 0.55f), deep);
        ring.Add(1, new(0.01f, 0.55f), new(0.01f, 0.76f), Array.ConvertAll(s_panels, static color => color * 0.9f));
        ring.Add(1, new(0.01f, 0.76f), new(0.01f, 0.97f), s_panels).Add(1, new(0.01f, 0.97f), new(0f, WallTop - 0.1f), light);
    }
}
