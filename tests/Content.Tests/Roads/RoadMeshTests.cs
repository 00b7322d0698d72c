using Orvel.Gameplay.Tracks;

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

    [Theory]
    [MemberData(nameof(AllRoads))]
    public void Every_road_is_a_closed_solid_whose_faces_look_outwards(string name, TrackDefinition definition)
    {
        var road = Array.Find(RoadTable.All, one => one.Name == name)!;
        var mesh = RoadBuilder.Sweep(Lay(road), definition, road.IsRail);
        Assert.Equal(2, mesh.Triangles.Length);
        Assert.Empty(MeshCheck.Gaps(mesh));
        Assert.Empty(MeshCheck.FlippedFaces(mesh));
        Assert.True(MeshCheck.Volume(mesh) > 0f);
        // A rail's ramp comes out of the ground.
        if (!road.IsRail) Assert.All(mesh.Triangles[RoadProfile.GlowMaterial], corner => Assert.True(mesh.Vertices[corner].Y > GroundTop, $"{mesh.Vertices[corner]}"));
    }

    [Theory]
    [MemberData(nameof(AllRoads))]
    public void Neighbours_meet_squarely_at_the_border_of_the_tiles(string name, TrackDefinition definition)
    {
        var road = Array.Find(RoadTable.All, one => one.Name == name)!;
        var mesh = RoadBuilder.Sweep(Lay(road), definition, road.IsRail);
        var width = RoadProfile.Width / 2f;
        var start = Array.FindAll(mesh.Vertices, vertex => MathF.Abs(vertex.Z - road.Points[0].Z) < 1e-4f);
        Assert.InRange(start.Length, 10, 100);
        foreach (var vertex in start) Assert.InRange(vertex.X - road.Points[0].X, -width - 1e-4f, width + 1e-4f);
    }

    [Fact]
    public void A_curve_on_one_tile_has_a_dozen_quads_and_a_straight_hardly_any()
    {
        var curve = new Road("curve", [new(0f, 0.5f, -0.5f), new(0f, 0.5f, -0.224f), new(0.224f, 0.5f, 0f), new(0.5f, 0.5f, 0f)]);
        var shape = RoadProfile.MakeRoad(TrackDefinition.High);
        Assert.InRange(Rings(RoadBuilder.Sweep(Lay(curve), TrackDefinition.High)), 13, 16);
        Assert.Equal(3, Rings(RoadBuilder.Sweep(Lay(RoadTable.Straight3), TrackDefinition.High)));

        int Rings(Mesh mesh) => mesh.Vertices.Length / (2 * shape.Vertices.Length);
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
