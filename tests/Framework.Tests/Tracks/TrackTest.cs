using Orvel.Gameplay.Tracks;

namespace Orvel.Framework.Tests.Tracks;

/// <summary>Base of tests that need a track: makes paths with anchors that face out of them, as pieces have them.</summary>
public abstract class TrackTest : EngineTest
{
    // A cubic with these handles is a quarter circle, true to 0.03 % of the radius.
    private const float QuarterHandle = 0.5523f;

    protected TrackTest() => TrackConfig.MinTrackPieceSnapDistance = 0.01f;

    protected static TrackPath MakePath(string id, params Vector3[] points) => MakePath<TrackPath>(id, points);

    /// <summary>A path sampled as the game's lanes are.</summary>
    protected static T MakePath<T>(string id, params Vector3[] points) where T : TrackPath, new()
    {
        var at = new SceneObject(id);
        at.SetActive(false);
        var path = at.Add<T>();
        path.ID = id;
        path.Points = [.. points];
        path.AreTipsInitialized = true;
        path.CurveDefinition = CurveDefinition.Distance;
        path.PointDistance = 0.05f;
        path.Precision = 250;
        path.StartAnchor = MakeAnchor(at, "Start", points[0], points[0] - points[1]);
        path.EndAnchor = MakeAnchor(at, "End", points[^1], points[^1] - points[^2]);
        path.OnPathUpdated();
        at.SetActive(true);
        return path;
    }

    protected static TrackPath MakeStraight(string id, Vector3 from, Vector3 to) =>
        MakePath(id, from, Vector3.Lerp(from, to, 1f / 3f), Vector3.Lerp(from, to, 2f / 3f), to);

    /// <summary>Four quarter circles about the origin, each leading on to the next and back to the one before.</summary>
    protected static TrackPath[] MakeRing(float radius)
    {
        var ring = new TrackPath[4];
        for (var i = 0; i < ring.Length; i++) ring[i] = MakeQuarter($"ring{i}", radius, 90f * i);
        for (var i = 0; i < ring.Length; i++) Connect(ring[i], ring[(i + 1) % 4]);
        return ring;
    }

    protected static void Connect(TrackPath path, TrackPath other)
    {
        path.ConnectingPaths.Add(other.ID);
        other.ConnectingPaths.Add(path.ID);
    }

    private static TrackPath MakeQuarter(string id, float radius, float degrees)
    {
        var turn = Rotations.FromEuler(0f, degrees, 0f);
        Vector3 from = new(0f, 0f, radius), to = new(radius, 0f, 0f);
        Vector3[] points = [from, from.WithX(radius * QuarterHandle), to.WithZ(radius * QuarterHandle), to];
        return MakePath(id, Array.ConvertAll(points, point => turn.Rotate(point)));
    }

    private static TrackAnchor MakeAnchor(SceneObject path, string name, Vector3 position, Vector3 outward)
    {
        var anchor = new SceneObject(name, path.Transform).Add<TrackAnchor>();
        anchor.Transform.LocalPosition = position;
        anchor.Transform.Forward = outward;
        return anchor;
    }
}
