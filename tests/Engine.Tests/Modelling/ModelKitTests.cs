using System.Linq;

namespace Orvel.Engine.Tests;

public sealed class ModelKitTests : EngineTest
{
    public static TheoryData<string, Action<ModelBuilder>> Shapes => new()
    {
        { "box", kit => kit.Box(0.3f, 0.2f, 0.5f, 0.03f) },
        { "box without bevel", kit => kit.Box(0.3f, 0.2f, 0.5f, 0f) },
        { "tapered, leaning, arched box", kit => kit.Box(0.3f, 0.2f, 0.5f).Taper(0.5f, 0.7f).Lean(0.05f, -0.1f).Arch(0.02f) },
        { "pillow", kit => kit.Pillow(0.3f, 0.2f, 0.5f, 0.08f) },
        { "wedge", kit => kit.Wedge(0.3f, 0.2f, 0.5f) },
        { "cylinder", kit => kit.Cylinder(0.1f, 0.2f) },
        { "cone", kit => kit.Cone(0.1f, 0f, 0.2f) },
        { "capsule", kit => kit.Capsule(0.05f, 0.3f) },
        { "ball", kit => kit.Ball(0.1f) },
        { "dome", kit => kit.Dome(0.1f) },
        { "tube", kit => kit.Tube(0.1f, 0.06f, 0.05f) },
        { "ring", kit => kit.Ring(0.1f, 0.04f) },
        { "vase", kit => kit.Lathe([new(0.05f, 0f), new(0.1f, 0.1f), new(0.03f, 0.2f)]) },
        { "star", kit => kit.Plate(Outline.Star(5, 0.2f, 0.1f), 0.05f) },
        { "gear", kit => kit.Plate(Outline.Gear(8, 0.2f, 0.15f), 0.05f) },
        { "outline from a path", kit => kit.Plate(Outline.Path("M0 0 H40 V20 Q40 40 20 40 Z", 0.01f), 0.05f) },
        { "profile", kit => kit.Profile([new(-0.2f, 0f), new(-0.1f, 0.15f), new(0.1f, 0.15f), new(0.2f, 0f)], 0.3f) },
        { "bar", kit => kit.Bar(0.02f, [new(0f, 0f, 0f), new(0f, 0.2f, 0.1f), new(0.2f, 0.2f, 0f)], 0.5f) },
        { "turned, mirrored, repeated",
            kit => kit.Wedge(0.1f, 0.1f, 0.2f).Turn(20f, 30f, 40f).At(0.5f, 0f, 0.5f).MirrorX().MirrorZ().Repeat(2, 0f, 1f, 0f) },
        { "low detail", kit => kit.Cylinder(0.1f, 0.2f) },
    };

    [Theory]
    [MemberData(nameof(Shapes))]
    public void Every_shape_is_closed_looks_outwards_and_has_unit_normals(string name, Action<ModelBuilder> make)
    {
        Check(new ModelBuilder { Detail = name == "low detail" ? 0.3f : 1f }, make);
        Check(new ModelBuilder { EdgeSteps = 3 }, make);
    }

    private static void Check(ModelBuilder kit, Action<ModelBuilder> make)
    {
        make(kit);
        var mesh = kit.BuildMesh();
        var corners = mesh.Triangles[0];
        Assert.NotEmpty(corners);
        Assert.All(mesh.Normals, normal => Assert.Equal(1f, normal.Length(), 0.001f));
        var edges = new Dictionary<(Vector3, Vector3), int>();
        var volume = 0f;
        for (var i = 0; i < corners.Length; i += 3)
        {
            Vector3 a = mesh.Vertices[corners[i]], b = mesh.Vertices[corners[i + 1]], c = mesh.Vertices[corners[i + 2]];
            var outwards = Vector3.Cross(b - a, c - a);
            volume += Vector3.Dot(a, outwards) / 6f;
            for (var corner = 0; corner < 3; corner++)
                Assert.True(Vector3.Dot(mesh.Normals[corners[i + corner]], outwards) > -1e-9f, "A normal looks into its triangle.");
            foreach (var (from, to) in new[] { (a, b), (b, c), (c, a) }) edges[(from, to)] = edges.GetValueOrDefault((from, to)) + 1;
        }

        Assert.True(volume > 0f, "Front sides look inwards.");
        foreach (var ((from, to), count) in edges) Assert.Equal(count, edges.GetValueOrDefault((to, from)));
    }

    [Fact]
    public void Bevels_leave_the_flat_sides_flat()
    {
        var kit = new ModelBuilder();
        kit.Box(0.4f, 0.2f, 0.6f, 0.03f);
        var mesh = kit.BuildMesh();
        Assert.Equal(24, mesh.Vertices.Length);
        Assert.Equal(44, mesh.Triangles[0].Length / 3);
        Assert.All(mesh.Normals, normal => Assert.True(MathF.Max(MathF.Abs(normal.X), MathF.Max(MathF.Abs(normal.Y), MathF.Abs(normal.Z))) > 0.999f));
        Assert.Equal(new Vector3(0.4f, 0.2f, 0.6f), mesh.Bounds.Size);
    }

    [Fact]
    public void Round_edges_are_shaded_smoothly_between_flat_sides()
    {
        var kit = new ModelBuilder { EdgeSteps = 2 };
        kit.Box(0.4f, 0.2f, 0.6f, 0.03f);
        var mesh = kit.BuildMesh();
        // Each of the eight corners has seven points. A crease would need several vertices at a point.
        Assert.Equal(8 * 7, mesh.Vertices.Length);
        Assert.Equal(24, mesh.Normals.Count(static normal => Vector3.Dot(Vector3.Abs(normal), Vector3.One) < 1.001f));
        Assert.Equal(new Vector3(0.4f, 0.2f, 0.6f), mesh.Bounds.Size);
    }

    public static TheoryData<string, Action<ModelBuilder>, int> Covers => new()
    {
        { "a box hides what lies in it", static kit => kit.Box(1f, 1f, 1f, 0f), 0 },
        { "a turned copy does too", static kit => kit.Box(2f, 1f, 1f).Turn(0f, 20f, 30f).At(-3f, 0f, 0f).MirrorX().Repeat(2, -3f, 0f, 0f), 0 },
        { "a part that it sticks out of hides one end", static kit => kit.Box(1f, 1f, 1f, 0f).At(0.45f, 0f, 0f), 10 },
        { "what ends flush is seen", static kit => kit.Box(0.2f, 1f, 1f, 0f), 12 },
        { "a ring hides nothing in its hole", static kit => kit.Ring(0.5f, 0.2f), 12 },
        { "glass hides nothing", static kit => kit.Box(1f, 1f, 1f, 0f).Of(new Material(Shader.Find("Engine/Sprite")!)), 12 },
    };

    [Theory]
    [MemberData(nameof(Covers))]
    public void What_lies_inside_another_part_has_no_triangles(string name, Action<ModelBuilder> cover, int seen)
    {
        ModelBuilder alone = new(), both = new();
        cover(alone);
        cover(both);
        both.Box(0.2f, 0.2f, 0.2f, 0f);
        Assert.True(seen * 3 == Corners(both) - Corners(alone), name);
    }

    [Fact]
    public void Parts_merge_by_material_and_places_become_children()
    {
        Material body = new(new Shader("Body", "")), glass = new(new Shader("Glass", ""));
        var kit = new ModelBuilder(body) { Color = Color.Red };
        kit.Box(1f, 1f, 1f);
        kit.Ball(0.2f).At(0f, 0.5f, 0f).Of(glass).Paint(Color.Blue);
        kit.Cylinder(0.1f, 1f);
        kit.Place("Exhaust", 0f, 0.5f, -1f, 0f, 180f);
        var wheel = kit.Child("WheelLeft", -0.5f, 0f, 0f);
        wheel.Tube(0.2f, 0.1f, 0.1f).AlongX();
        kit.Child("WheelRight", 0.5f, 0f, 0f, wheel);

        var car = kit.Build("Car");

        var renderer = car.Get<MeshRenderer>()!;
        Assert.Equal([body, glass], renderer.SharedMaterials);
        Assert.Equal(2, renderer.Mesh!.Triangles.Length);
        Assert.Contains(Color.Blue, renderer.Mesh.Colors);
        Assert.Equal(180f, car.Transform.Find("Exhaust")!.LocalEuler.Y, 0.01f);
        var left = car.Transform.Find("WheelLeft")!.Get<MeshRenderer>()!;
        var right = car.Transform.Find("WheelRight")!.Get<MeshRenderer>()!;
        Assert.Same(left.Mesh, right.Mesh);
        Assert.Equal(0.1f, left.Mesh!.Bounds.Size.X, 0.001f);
    }

    private static int Corners(ModelBuilder kit) => Array.ConvertAll(kit.BuildMesh().Triangles, static corners => corners.Length).Sum();
}
