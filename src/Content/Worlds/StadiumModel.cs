using Orvel.Content.Materials;
using static Orvel.Content.Worlds.StadiumSize;

namespace Orvel.Content.Worlds;

/// <summary>The stadium around a track: floor, wall and stands, floodlights, sky and stars.</summary>
internal static class StadiumModel
{
    private static readonly Color s_mast = Color.FromHex("#3350D8");

    // Between the tiles of the track the floor is a little darker.
    private static readonly Color s_between = new(0.95f, 0.95f, 0.97f);

    /// <summary>Adds everything under a parent; the last two answers are what weaker machines leave out.</summary>
    public static void Build(Transform parent, out SceneObject crowd, out SceneObject lights)
    {
        Show("Floor", FloorMesh(), parent, ToyMaterials.Floor).ReceivesShadow = true;
        Show("Stands", StadiumStands.Walls(), parent, ToyMaterials.Felt, ToyMaterials.Neon);
        Show("Posts", StadiumStands.Posts().BuildMesh("Posts"), parent, ToyMaterials.Neon);
        Show("Pennants", StadiumStands.Pennants().BuildMesh("Pennants"), parent, ToyMaterials.Neon);
        Show("Toys", StadiumToys.Build().BuildMesh("Toys"), parent, ToyMaterials.Toy);
        ToyMaterials.Crowd.MainTexture = CrowdPictures.Texture;
        crowd = Show("Crowd", StadiumStands.Guests(), parent, ToyMaterials.Crowd).SceneObject;
        Show("Sky", SkyMesh(), parent, ToyMaterials.Sky);
        Show("Stars", StarMesh(), parent, ToyMaterials.Halo);
        lights = new SceneObject("Cones of light", parent);
        AddMasts(parent, lights.Transform);
    }

    private static MeshRenderer Show(string name, Mesh mesh, Transform parent, params Material?[] materials)
    {
        var shown = new SceneObject(name, parent).Add<MeshRenderer>();
        (shown.Mesh, shown.SharedMaterials, shown.CastsShadow, shown.ReceivesShadow) = (mesh, materials, false, false);
        return shown;
    }

    // Fine enough for the pools of light, which are found at its corners.
    private static Mesh FloorMesh()
    {
        const int Side = 16;
        var mesh = new Mesh { Name = "Floor", Vertices = new Vector3[(Side + 1) * (Side + 1)], UVs = new Vector2[(Side + 1) * (Side + 1)] };
        (mesh.Normals, mesh.Colors) = (new Vector3[mesh.Vertices.Length], new Color[mesh.Vertices.Length]);
        Array.Fill(mesh.Normals, Vector3.UnitY);
        Array.Fill(mesh.Colors, s_between);
        var triangles = new List<int>();
        for (var i = 0; i < mesh.Vertices.Length; i++)
        {
            int column = i % (Side + 1), row = i / (Side + 1);
            mesh.Vertices[i] = new Vector3((column * 2f / Side - 1f) * (RadiusX + 0.1f), StadiumSize.Floor, (row * 2f / Side - 1f) * (RadiusZ + 0.1f));
            if (column < Side && row < Side) triangles.AddRange([i, i + Side + 1, i + Side + 2, i, i + Side + 2, i + 1]);
        }

        mesh.Triangles = [[.. triangles]];
        mesh.Apply();
        return mesh;
    }

    private static void AddMasts(Transform parent, Transform lights)
    {
        var mast = new ModelBuilder(ToyMaterials.Felt) { Color = s_mast };
        mast.Cylinder(0.16f, 3.4f, 0.03f, 8).At(0f, 1.7f, 0f);
        mast.Box(1.9f, 1.15f, 0.22f, 0.08f).At(0f, 3.6f, 0f).Paint(Color.FromHex("#2436A8"));
        for (var column = -1; column <= 1; column++)
            for (var row = 0; row < 2; row++)
                mast.Cylinder(0.22f, 0.1f, 0.03f, 10).AlongZ().At(column * 0.58f, 3.35f + row * 0.5f, 0.14f).Paint(Palette.Cream).Of(ToyMaterials.Glow);
        for (var i = 0; i < 6; i++)
        {
            var share = (i + 0.5f) / 6f;
            var built = mast.Build("Floodlight", parent);
            built.Transform.Position = At(share, 3.3f, 1.4f);
            built.Transform.LookAt(new Vector3(0f, 1.4f, 0f));
            built.Get<MeshRenderer>()!.CastsShadow = false;
            AddGlare(lights, built.Transform);
            AddCone(lights, built.Transform.Position + new Vector3(0f, 3.6f, 0f));
        }
    }

    // What bloom would do, for the price of a few pixels.
    private static void AddGlare(Transform lights, Transform mast)
    {
        var light = new Color(1f, 0.85f, 0.55f);
        var glare = new RingMesh(0f, 0f, 16)
            .AddGradient(new(0f, 0f), new(0.9f, 0f), light.WithAlpha(0.6f), light.WithAlpha(0.3f))
            .AddGradient(new(0.9f, 0f), new(1.4f, 0f), light.WithAlpha(0.3f), light.WithAlpha(0.09f))
            .AddGradient(new(1.4f, 0f), new(2.2f, 0f), light.WithAlpha(0.09f), light.WithAlpha(0f));
        var shown = Show("Glare", glare.Build("Glare"), lights, ToyMaterials.Halo).Transform;
        shown.SetPositionAndRotation(mast.Position + mast.Up * 3.6f + mast.Forward * 0.25f, mast.Rotation * Rotations.FromEuler(90f, 0f, 0f));
        shown.LocalScale = new Vector3(1.15f, 1f, 0.8f);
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
        .AddGradient(new(0f, -6f), new(0f, 8f), Color.FromHex("#FFC070"), Color.FromHex("#E8608E"))
        .AddGradient(new(0f, 8f), new(0f, 14f), Color.FromHex("#E8608E"), Color.FromHex("#6A3CB0"))
        .AddGradient(new(0f, 14f), new(-4f, 24f), Color.FromHex("#6A3CB0"), Color.FromHex("#222068"))
        .AddGradient(new(-4f, 24f), new(-64.9f, 62f), Color.FromHex("#222068"), Color.FromHex("#0D1033"))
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
