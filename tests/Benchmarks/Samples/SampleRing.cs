using Orvel.Gameplay.Tracks;
using Orvel.Gameplay.Tracks.Track.AttachedEvents;

namespace Orvel.Benchmarks;

/// <summary>A closed track of eight bends, sampled as the game's lanes are, with three events on each.</summary>
internal static class SampleRing
{
    private const int Bends = 8;
    private const float Radius = 5f;

    public static TrackPath[] Build()
    {
        TrackConfig.MinTrackPieceSnapDistance = 0.01f;
        var ring = new TrackPath[Bends];
        for (var i = 0; i < Bends; i++) ring[i] = MakeBend(i);
        return ring;
    }

    private static TrackPath MakeBend(int index)
    {
        var at = new SceneObject($"bend{index}");
        at.SetActive(false);
        var path = at.Add<TrackPath>();
        var (from, fromWay) = On(index);
        var (to, toWay) = On(index + 1);
        var handle = Radius * 4f / 3f * MathF.Tan(MathF.Tau / Bends / 4f);
        path.ID = at.Name;
        path.ConnectingPaths = [$"bend{(index + 1) % Bends}", $"bend{(index + Bends - 1) % Bends}"];
        path.Points = [from, from + fromWay * handle, to - toWay * handle, to];
        path.AreTipsInitialized = true;
        path.CurveDefinition = CurveDefinition.Distance;
        path.PointDistance = 0.05f;
        path.Precision = 250;
        path.StartAnchor = MakeAnchor(at, from, -fromWay);
        path.EndAnchor = MakeAnchor(at, to, toWay);
        path.OnPathUpdated();
        at.SetActive(true);
        for (var i = 1; i < 4; i++) AddEvent(path, i / 4f);
        return path;
    }

    private static (Vector3 Point, Vector3 Way) On(int index)
    {
        var (sin, cos) = MathF.SinCos(MathF.Tau * index / Bends);
        return (new Vector3(sin, 0f, cos) * Radius, new Vector3(cos, 0f, -sin));
    }

    private static TrackAnchor MakeAnchor(SceneObject path, Vector3 position, Vector3 outward)
    {
        var anchor = new SceneObject("Anchor", path.Transform).Add<TrackAnchor>();
        anchor.Transform.Position = position;
        anchor.Transform.Forward = outward;
        return anchor;
    }

    private static void AddEvent(TrackPath path, float ratio)
    {
        var at = path.SceneObject.Add<TrackAttachedEvent>();
        at.TrackPath = path;
        at.RatioOnPath = ratio;
        at.Init();
    }
}
