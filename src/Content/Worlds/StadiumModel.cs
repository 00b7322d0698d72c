using Orvel.Content.Materials;

namespace Orvel.Content.Worlds;

/// <summary>The stadium around a track: floor, a wall with banners, stands with people, floodlights, stars.</summary>
internal static class StadiumModel
{
    private const float RadiusX = 10.6f;
    private const float RadiusZ = 7.6f;
    private const int Sides = 48;
    private const float FloorHeight = 0.415f;
    private const float WallTop = 1.05f;
    private const int Rows = 4;
    private const float RowDepth = 0.62f;
    private const float RowHeight = 0.38f;

    private static readonly Color s_step = Color.FromHex("#202A78");
    private static readonly Color s_riser = Color.FromHex("#19205E");
    private static readonly Color s_stone = Color.FromHex("#2B3AA0");

    // Between the tiles of the track the floor is a little darker.
    private static readonly Color s_between = new(0.82f, 0.82f, 0.88f);

    // Strong colours, dimmed so that the cars before them stay the brightest.
    private static readonly Color[] s_banners =
        [Evening(Palette.Purple), s_stone, Evening(Palette.Red), s_stone, Evening(Palette.Sky), s_stone, Evening(Palette.Pink), s_stone];

    /// <summary>Adds everything under a parent; the last two answers are what weaker machines leave out.</summary>
    public static void Build(Transform parent, out SceneObject crowd, out SceneObject lights)
    {
        Show("Floor", FloorMesh(), parent, ToyMaterials.Floor).ReceivesShadow = true;
        Show("Stands", StandsMesh(), parent, ToyMaterials.Felt, ToyMaterials.Neon);
        StadiumSigns.Build(RadiusX, RadiusZ, (0.55f + WallTop - 0.08f) / 2f).Build("Signs", parent).Get<MeshRenderer>()!.CastsShadow = false;
        crowd = Show("Crowd", CrowdOf(), parent, ToyMaterials.Crowd).SceneObject;
        Show("Sky", SkyMesh(), parent, ToyMaterials.Sky);
        Show("Stars", StarMesh(), parent, ToyMaterials.Halo);
        lights = new SceneObject("Cones of light", parent);
        AddMasts(parent, lights.Transform);
    }

    private static Color Evening(Color color) => Color.Lerp(color, Palette.Floor, 0.38f);

    private static MeshRenderer Show(string name, Mesh mesh, Transform parent, params Material?[] materials)
    {
        var shown = new SceneObject(name, parent).Add<MeshRenderer>();
        (shown.Mesh, shown.SharedMaterials, shown.CastsShadow, shown.ReceivesShadow) = (mesh, materials, false, false);
        return shown;
    }

    private static Mesh FloorMesh()
    {
        var (x, z) = (RadiusX + 0.1f, RadiusZ + 0.1f);
        var mesh = new Mesh
        {
            Name = "Floor",
            Vertices = [new(-x, FloorHeight, -z), new(-x, FloorHeight, z), new(x, FloorHeight, z), new(x, FloorHeight, -z)],
            Normals = [Vector3.UnitY, Vector3.UnitY, Vector3.UnitY, Vector3.UnitY],
            UVs = new Vector2[4],
            Colors = [s_between, s_between, s_between, s_between],
            Triangles = [[0, 1, 2, 0, 2, 3]],
        };
        mesh.Apply();
        return mesh;
    }

    private static Mesh StandsMesh()
    {
        var ring = new RingMesh(RadiusX, RadiusZ, Sides);
        ring.Add(0, new(0f, FloorHeight - 0.1f), new(0f, 0.55f), s_stone);
        ring.Add(1, new(0f, 0.55f), new(0f, WallTop - 0.08f), s_banners);
        ring.Add(1, new(0f, WallTop - 0.08f), new(0.03f, WallTop), Palette.Sky).Add(1, new(0.03f, WallTop), new(0.16f, WallTop), Palette.Sky);
        for (var row = 0; row < Rows; row++)
        {
            var (near, height) = (0.16f + row * RowDepth, WallTop - 0.1f + row * RowHeight);
            ring.Add(0, new(near, height), new(near + RowDepth, height), s_step);
            ring.Add(0, new(near + RowDepth, height), new(near + RowDepth, height + RowHeight), s_riser);
        }

        var (back, top) = (0.16f + Rows * RowDepth, WallTop - 0.1f + Rows * RowHeight);
        ring.Add(0, new(back, top), new(back, top + 0.35f), s_stone);
        ring.Add(1, new(back, top + 0.35f), new(back + 0.15f, top + 0.5f), Palette.Pink);
        return ring.Build("Stands");
    }

    private static Mesh CrowdOf()
    {
        var crowd = new CrowdMesh();
        var random = new RandomSource(3);
        for (var row = 0; row < Rows; row++)
        {
            var count = 66 + row * 4;
            for (var seat = 0; seat < count; seat++)
            {
                if (random.Value < 0.16f) continue;
                var share = (seat + (row % 2) * 0.5f + random.Range(-0.12f, 0.12f)) / count;
                var place = RingMesh.PointAt(RadiusX, RadiusZ, share, 0.16f + (row + 0.45f) * RowDepth, WallTop - 0.1f + row * RowHeight);
                crowd.Add(place, random.Range(1.15f, 1.45f), 0.74f - row * 0.08f, row < 2);
            }
        }

        AddPennants(crowd);
        return crowd.Build();
    }

    // Flags on the upper rim flutter as the people hop.
    private static void AddPennants(CrowdMesh crowd)
    {
        const int Count = 54;
        var height = WallTop + 0.28f + Rows * RowHeight;
        for (var i = 0; i < Count; i++) crowd.AddPennant(RingMesh.PointAt(RadiusX, RadiusZ, i / (float)Count, 0.2f + Rows * RowDepth, height), 0.8f);
    }

    private static void AddMasts(Transform parent, Transform lights)
    {
        var mast = new ModelBuilder(ToyMaterials.Felt) { Color = s_stone };
        mast.Cylinder(0.16f, 3.4f, 0.03f, 8).At(0f, 1.7f, 0f);
        mast.Box(1.9f, 1.15f, 0.22f, 0.08f).At(0f, 3.6f, 0f).Paint(Color.FromHex("#31409F"));
        for (var column = -1; column <= 1; column++)
            for (var row = 0; row < 2; row++)
                mast.Cylinder(0.22f, 0.1f, 0.03f, 10).AlongZ().At(column * 0.58f, 3.35f + row * 0.5f, 0.14f).Paint(Palette.Cream).Of(ToyMaterials.Glow);
        for (var i = 0; i < 6; i++)
        {
            var share = (i + 0.5f) / 6f;
            var built = mast.Build("Floodlight", parent);
            built.Transform.Position = RingMesh.PointAt(RadiusX, RadiusZ, share, 3.3f, 1.4f);
            built.Transform.LookAt(new Vector3(0f, 1.4f, 0f));
            built.Get<MeshRenderer>()!.CastsShadow = false;
            AddCone(lights, built.Transform.Position + new Vector3(0f, 3.6f, 0f));
        }
    }

    private static void AddCone(Transform lights, Vector3 lamp)
    {
        var cone = new SceneObject("Cone of light", lights).Add<SpotLight>();
        cone.Transform.Position = lamp;
        cone.Transform.LookAt(lamp.WithY(0f) * 0.25f);
        (cone.Range, cone.Angle, cone.LampWidth) = (8f, 22f, 1.5f);
        cone.Color = new Color(1f, 0.9f, 0.66f, 0.22f);
    }

    // Dusk over the stands, night above.
    private static Mesh SkyMesh() => new RingMesh(65f, 65f, 12)
        .AddGradient(new(0f, -6f), new(0f, 7f), Color.FromHex("#8A3FB8"), Color.FromHex("#5B34AE"))
        .AddGradient(new(0f, 7f), new(-4f, 22f), Color.FromHex("#5B34AE"), Color.FromHex("#2A2478"))
        .AddGradient(new(-4f, 22f), new(-64.9f, 62f), Color.FromHex("#2A2478"), Color.FromHex("#0D1033"))
        .Build("Sky");

    private static Mesh StarMesh()
    {
        var random = new RandomSource(11);
        var stars = new ModelBuilder(ToyMaterials.Halo);
        for (var i = 0; i < 90; i++)
        {
            var (turn, lift) = (random.Range(0f, 360f), random.Range(12f, 70f));
            var size = random.Range(0.1f, 0.3f) * (i % 9 == 0 ? 2f : 1f);
            var way = Rotations.FromEuler(-lift, turn, 0f).Rotate(Vector3.UnitZ) * 60f;
            var color = (i % 4) switch { 0 => Palette.Sun, 1 => Palette.Sky, _ => Palette.Cream };
            stars.Plate([new(0f, -size), new(-size * 0.4f, 0f), new(0f, size), new(size * 0.4f, 0f)], 0.01f, 0f).Turn(-lift, turn, 0f).At(way.X, way.Y, way.Z).Paint(color * 0.8f);
        }

        return stars.BuildMesh("Stars");
    }
}
