using Orvel.Gameplay.Tracks;

namespace Orvel.Framework.Tests.Tracks;

public sealed class NearestPointTests : TrackTest
{
    [Theory]
    [InlineData(11, 0.05f, "0-3 3-6 6-10")]
    [InlineData(2, 0.05f, "0-1")]
    [InlineData(1, 0.05f, "")]
    [InlineData(5, 10f, "0-1 1-2 2-4")]
    public void The_polyline_is_cut_into_stretches(int points, float distance, string expected)
    {
        var path = MakeStraight("a", Vector3.Zero, Vector3.UnitZ);
        path.PathPoints = [.. MakeRow(points, distance)];
        var handler = new PathSegmentsHandler();
        handler.GeneratePathSegments(path.PathPoints, distance, path);
        Assert.Equal(expected, string.Join(' ', handler.PathSegments.ConvertAll(static one => $"{one.StartIndex}-{one.EndIndex}")));
        Assert.True(handler.HasData);
    }

    [Fact]
    public void The_index_finds_what_the_search_by_steps_finds()
    {
        foreach (var path in MakeRing(2f))
        {
            path.Transform.Position = new Vector3(3f, 1f, 0f);
            for (var ratio = 0.03f; ratio < 1f; ratio += 0.037f)
            {
                var beside = path.GetPointOnPath(ratio) + path.Transform.TransformDirection(path.GetRight(ratio)) * 0.2f;
                Assert.Equal(path.GetNearestPointOnBezier(beside, 0.001f), path.GetNearestPoint(beside), 0.003f);
            }
        }
    }

    [Fact]
    public void A_point_of_the_polyline_gives_its_own_ratio()
    {
        var path = MakeStraight("a", Vector3.Zero, Vector3.UnitZ);
        Assert.Equal(21, path.PathPoints.Count);
        Assert.Equal(0.35f, path.GetNearestPoint(path.PathPoints[7], 0.01f, PathSpace.Local), 1e-5f);
        Assert.Equal(1f, path.GetNearestPoint(new Vector3(0f, 0f, 5f)));
    }

    [Fact]
    public void Closeness_is_measured_from_the_middles_of_the_stretches()
    {
        var path = MakeStraight("a", Vector3.Zero, new Vector3(0f, 0f, 3f));
        Assert.True(path.IsPointCloseToPath(new Vector3(0.45f, 0f, 1.5f)));
        Assert.False(path.IsPointCloseToPath(new Vector3(0.55f, 0f, 1.5f)));
        Assert.False(path.IsPointCloseToPath(new Vector3(0.3f, 0f, 1.5f), 0.2f));
        path.CurveDefinition = CurveDefinition.Legacy;
        Assert.NotNull(path.GetClosestPathSegment(Vector3.Zero, out _));

        var legacy = new SceneObject("L").Add<TrackPath>();
        Assert.Null(legacy.GetClosestPathSegment(Vector3.Zero, out var index));
        Assert.Equal(-1, index);
        Assert.True(legacy.IsPointCloseToPath(new Vector3(0.5f, 0.4f, 0f)));
    }

    [Fact]
    public void The_direction_follows_the_forward_vector()
    {
        var path = MakeStraight("a", Vector3.Zero, new Vector3(0f, 0f, 3f));
        var middle = new Vector3(0f, 0f, 1.5f);
        AssertNear(Vector3.UnitZ, path.GetForwardVectorOnPath(middle, Vector3.UnitZ, 0.2f));
        AssertNear(-Vector3.UnitZ, path.GetForwardVectorOnPath(middle, -Vector3.UnitZ, 0.2f));
        AssertNear(-Vector3.UnitZ, path.GetForwardVectorOnPath(middle, Vector3.Zero, 0.2f));
        AssertNear(Vector3.UnitZ, path.GetForwardVectorOnPath(new Vector3(0f, 0f, 3f), Vector3.UnitZ, 0.2f));
        AssertNear(-Vector3.UnitZ, path.GetForwardVectorOnPath(Vector3.Zero, -Vector3.UnitZ, 0.2f));
        AssertNear(Vector3.UnitZ, path.GetForwardVectorOnPathCross(middle, Vector3.UnitX, 0.2f));
    }

    [Fact]
    public void A_search_allocates_nothing()
    {
        var path = MakeRing(2f)[0];
        var point = path.GetPointOnPath(0.4f);
        path.GetNearestPoint(point);
        Assert.Equal(0, Allocation.Of(() => path.GetForwardVectorOnPath(point, Vector3.UnitX, 0.2f)));
    }

    private static void AssertNear(Vector3 expected, Vector3 actual) =>
        Assert.True(Vector3.Distance(expected, actual) < 1e-4f, $"expected {expected}, got {actual}");

    private static IEnumerable<Vector3> MakeRow(int count, float distance)
    {
        for (var i = 0; i < count; i++) yield return Vector3.UnitZ * distance * i;
    }
}
