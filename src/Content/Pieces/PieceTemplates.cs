using Orvel.Content.Roads;
using Orvel.Gameplay.Tracks;

namespace Orvel.Content.Pieces;

/// <summary>Builds the templates of track pieces: paths and lanes with their anchors, the road, the ground under it, and what stands on it.</summary>
public static class PieceTemplates
{
    public const string Folder = "Prefabs/PrototypePieces/";

    /// <summary>The height of the ground's top.</summary>
    public const float GroundTop = 0.45f;

    public static void Register(ResourceStore resources)
    {
        foreach (var piece in PieceTable.All) resources.RegisterTemplate(Folder + piece.Id, () => Build(piece));
    }

    private static SceneObject Build(Piece piece)
    {
        var home = new SceneObject(piece.Id);
        var path = AddPaths(piece, home.Add<TrackPiece>());
        var road = new SceneObject("Road", home.Transform).Add<MeshRenderer>();
        road.Mesh = RoadBuilder.Sweep(path, TrackDefinition.Mid, piece.Road.IsRail);
        road.SharedMaterials = RoadMaterials.All;
        if (piece == PieceTable.RaceStart) StartArch.Build().Build("Arch", home.Transform);
        return home;
    }

    private static TrackPath AddPaths(Piece piece, TrackPiece trackPiece)
    {
        var path = new SceneObject("BasePath", trackPiece.Transform).Add<TrackPath>();
        var points = piece.Road.Points;
        path.StartAnchor = AddAnchor(path, "Start", points[0], points[0] - points[1]);
        path.EndAnchor = AddAnchor(path, "End", points[^1], points[^1] - points[^2]);
        piece.Road.Shape(path);
        var lanes = new SceneObject("Lanes", trackPiece.Transform).Add<DoublePathGenerator>();
        var component = trackPiece.SceneObject.Add<TrackPieceComponent>();
        (component.m_TrackPiece, lanes.m_BasePath, lanes.m_TrackPieceComponent, lanes.m_ConnectingAnchorType) = (trackPiece, path, component, piece.Anchors);
        lanes.CreatePaths();
        return path;
    }

    private static TrackAnchor AddAnchor(TrackPath path, string name, Vector3 place, Vector3 outwards)
    {
        var anchor = new SceneObject(name, path.Transform).Add<TrackAnchor>();
        anchor.Transform.SetPositionAndRotation(place, Rotations.Look(outwards));
        return anchor;
    }
}
