namespace Orvel.Game.Tests.TrackPieces;

public sealed class CrossingTests : EngineTest
{
    [Fact]
    public void A_crossing_turns_its_square_by_which_of_its_roads_have_swapped_lanes()
    {
        var crossing = new SceneObject("Crossing").Add<IntersectionTrackPiece>();
        TrackPieceComponent along = new SceneObject("Along").Add<TrackPieceComponent>(),
            across = new SceneObject("Across").Add<TrackPieceComponent>();
        crossing.m_TrackPieceMap = [new() { TrackPiece = along, ID = "Along" }, new() { TrackPiece = across, ID = "Across" }];
        crossing.m_QuadParent = crossing.Transform;
        crossing.m_RotationData = [new(false, true, new(0f, 90f, 0f)), new(true, true, new(0f, 180f, 0f))];
        crossing.SetSwapped(crossing.GetTrackPiece("Across")!, true);
        Assert.Equal(90f, crossing.Transform.LocalEuler.Y, 1e-2f);
        crossing.SetSwapped(along, true);
        Assert.Equal(180f, crossing.Transform.LocalEuler.Y, 1e-2f);

        crossing.m_TrackPieceMap = [];
        crossing.SetQuadRotation();
        Assert.Contains(IntersectionTrackPiece.WRONG_NUM_TPC_ERROR, Assert.Single(Problems));
    }
}
