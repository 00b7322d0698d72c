using Orvel.Content.Boards;
using Orvel.Content.Roads;
using Orvel.Gameplay.Tracks;
using Orvel.Gameplay.Tracks.Vehicle;

namespace Orvel.Content.Tests.Roads;

public sealed class RoadMeshTests : EngineTest
{
    private const float GroundTop = 0.45f;

    public static TheoryData<string, TrackDefinition> AllRoads
    {
        get
        {
            var cases = new TheoryData<string, TrackDefinition>();
            foreach (var road in RoadTable.All)
                foreach (var definition in (TrackDefinition[])[TrackDefinition.Low, TrackDefinition.Mid, TrackDefinition.High])
                    cases.Add(road.Name, definition);
            return cases;
        }
    }

    public static TheoryData<string> AllGrounds => [.. Array.ConvertAll([.. GroundTable.All], static ground => ground.Picture)];

    [Theory]
    [MemberData(nameof(AllRoads))]
    public void Every_road_is_a_closed_solid_whose_faces_look_outwards(string name, TrackDefinition definition)
    {
        var road = Array.Find(RoadTable.All, one => one.Name == name)!;
        var mesh = RoadBuilder.Sweep(Lay(road), definition, road.IsRail);
        Assert.Equal(RoadMaterials.All.Length, mesh.Triangles.Length);
        Assert.Empty(MeshCheck.Gaps(mesh));
        Assert.Empty(MeshCheck.FlippedFaces(mesh));
        Assert.True(MeshCheck.Volume(mesh) > 0f);
        // A rail's ramp comes out of the ground.
        if (!road.IsRail)
            Assert.All(
                mesh.Triangles[RoadProfile.GlowMaterial], corner => Assert.True(mesh.Vertices[corner].Y > GroundTop, $"{mesh.Vertices[corner]}"));
    }

    [Theory]
    [MemberData(nameof(AllGrounds))]
    public void A_road_is_brighter_than_the_ground_beside_it(string ground)
    {
        // The board's shader shows grounds a little darker than their pictures.
        const float Shown = 0.86f;
        var picture = SvgPicture.At($"Pictures/Grounds/{ground}").ToTexture();
        var sum = 0f;
        for (var i = 0; i < picture.Width * picture.Height; i++) sum += Brightness(picture.GetPixel(i % picture.Width, i / picture.Width));
        var deck = Array.Find(RoadBuilder.Sweep(Lay(RoadTable.Straight3), TrackDefinition.Low, false).Colors, static color => color.A == 0f);
        Assert.InRange(sum / (picture.Width * picture.Height) * Shown, 0.05f, Brightness(deck));

        static float Brightness(Color color) => color.R * 0.3f + color.G * 0.59f + color.B * 0.11f;
    }

    // A car that blasts along a road rushes past its pattern. Large light and dark shapes would flash.
    [Theory]
    [MemberData(nameof(AllGrounds))]
    public void The_large_shapes_of_a_ground_are_about_equally_light(string ground)
    {
        var picture = SvgPicture.At($"Pictures/Grounds/{ground}").ToTexture();
        var lights = new float[picture.Width * picture.Height];
        for (var i = 0; i < lights.Length; i++) lights[i] = picture.GetPixel(i % picture.Width, i / picture.Width).Luminance();
        Array.Sort(lights);
        Assert.InRange(lights[lights.Length * 4 / 5] - lights[lights.Length / 5], 0f, 0.13f);
    }

    // In a corkscrew, the road covers the ground again and again.
    [Theory]
    [MemberData(nameof(AllGrounds))]
    public void No_ground_is_mostly_of_a_strong_red(string ground)
    {
        var picture = SvgPicture.At($"Pictures/Grounds/{ground}").ToTexture();
        var reds = 0;
        for (var i = 0; i < picture.Width * picture.Height; i++) reds += picture.GetPixel(i % picture.Width, i / picture.Width).IsStrongRed() ? 1 : 0;
        Assert.InRange((float)reds / (picture.Width * picture.Height), 0f, 0.6f);
    }

    [Theory]
    [InlineData(true, true)]
    [InlineData(true, false)]
    [InlineData(false, true)]
    public void A_baked_sweep_is_closed_only_with_both_caps(bool capStart, bool capEnd)
    {
        var path = Lay(RoadTable.Straight3);
        var sweeper = new SceneObject("Sweep", path.Transform).Add<OVMeshExtrusionRenderer>();
        sweeper.m_IsInitializedForEditor = true;
        sweeper.m_CapStart = capStart;
        sweeper.m_CapEnd = capEnd;
        sweeper.SilhouetteShape = RoadProfile.MakeRoad(TrackDefinition.Low, RoadTrim.Plain);
        sweeper.SetPath(path);
        var mesh = new PathMeshBuilder { EndColor = null }.Build(sweeper);
        sweeper.FinishMesh(mesh);
        Assert.Equal(capStart && capEnd, MeshCheck.Gaps(mesh).Count == 0);
        Assert.Equal(mesh.Vertices.Length, mesh.Colors.Length);
        if (capStart && capEnd) Assert.True(MeshCheck.Volume(mesh) > 0f);
    }

    [Theory]
    [MemberData(nameof(AllRoads))]
    public void Every_road_ends_in_the_same_square_cut_so_that_all_neighbours_fit(string name, TrackDefinition definition)
    {
        var road = Array.Find(RoadTable.All, one => one.Name == name)!;
        var mesh = RoadBuilder.Sweep(Lay(road), definition, road.IsRail);
        var profile = road.IsRail ? RoadProfile.MakeRail(definition, RoadTrim.Plain) : RoadProfile.MakeRoad(definition, RoadTrim.Plain);
        var corners = profile.Vertices[..^1];
        AssertCut(road.Points[0], road.Points[1] - road.Points[0]);
        AssertCut(road.Points[^1], road.Points[^1] - road.Points[^2]);

        void AssertCut(Vector3 at, Vector3 direction)
        {
            var turn = Rotations.Look(direction);
            foreach (var corner in corners)
                Assert.Contains(mesh.Vertices, vertex => Vector3.Distance(vertex, at + turn.Rotate(corner)) < 1e-4f);
        }
    }

    [Fact]
    public void Cars_go_over_every_road_without_a_jerk()
    {
        foreach (var road in RoadTable.All)
        {
            var vehicle = new SceneObject("Car").Add<VehicleBase>();
            vehicle.IsTowardEnd = true;
            vehicle.InitPosition(Lay(road), road.Points[0]);
            vehicle.MoveBy(0.01f);
            for (var before = vehicle.Transform.Rotation; vehicle.MoveBy(0.03f); before = vehicle.Transform.Rotation)
                Assert.True(Rotations.Angle(before, vehicle.Transform.Rotation) < 15f, $"{road.Name} at {vehicle.Transform.Position}");
            Assert.True(Vector3.Distance(road.Points[^1], vehicle.Transform.Position) < 0.05f);
        }
    }

    [Fact]
    public void A_curve_on_one_tile_has_a_dozen_quads_and_a_straight_hardly_any()
    {
        var curve = new Road("curve", [new(0f, 0.5f, -0.5f), new(0f, 0.5f, -0.224f), new(0.224f, 0.5f, 0f), new(0.5f, 0.5f, 0f)]);
        var shape = RoadProfile.MakeRoad(TrackDefinition.High, RoadTrim.Plain);
        Assert.InRange(Rings(RoadBuilder.Sweep(Lay(curve), TrackDefinition.High)), 13, 16);
        Assert.Equal(3, Rings(RoadBuilder.Sweep(Lay(RoadTable.Straight3), TrackDefinition.High)));

        int Rings(Mesh mesh) => mesh.Vertices.Length / (2 * shape.Vertices.Length);
    }

    [Fact]
    public void A_template_sweeps_its_road_once_and_its_copies_share_it()
    {
        Resources.RegisterTemplate("Piece", static () =>
        {
            var piece = new SceneObject("Piece");
            var path = piece.Add<TrackPath>();
            RoadTable.WideBend.Shape(path);
            var shown = piece.Add<MeshRenderer>();
            shown.Mesh = RoadBuilder.Sweep(path, TrackDefinition.Mid);
            shown.SharedMaterials = RoadMaterials.All;
            return piece;
        });
        var template = Resources.Load<SceneObject>("Piece")!;
        var copy = template.Clone();
        Assert.Same(template.Get<MeshRenderer>()!.Mesh, copy.Get<MeshRenderer>()!.Mesh);
        Assert.Equal(0.5f, copy.Get<TrackPath>()!.GetNearestPoint(copy.Get<TrackPath>()!.GetPointOnPath(0.5f)), 1e-3f);
        Assert.Equal(0, copy.Transform.ChildCount);
        Assert.Empty(Problems);
    }

    private static TrackPath Lay(Road road)
    {
        var at = new SceneObject(road.Name);
        at.SetActive(false);
        var path = at.Add<TrackPath>();
        road.Shape(path);
        at.SetActive(true);
        return path;
    }
}
