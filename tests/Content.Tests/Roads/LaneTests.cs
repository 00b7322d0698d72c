using Orvel.Content.Pieces.Building;
using Orvel.Content.Roads;
using Orvel.Gameplay.Tracks;

namespace Orvel.Content.Tests.Roads;

public sealed class LaneTests : EngineTest
{
    private const float Step = 0.07f;

    [Fact]
    public void A_car_drives_every_lane_at_an_even_speed_to_its_very_end()
    {
        foreach (var road in RoadTable.All)
        {
            var home = new SceneObject(road.Name);
            home.SetActive(false);
            var track = home.Add<TrackPieceComponent>();
            PieceLanes.AddTo(track, road, eConnectingAnchorType.BOTH);
            foreach (var lane in track.Lanes())
            {
                for (var at = 0f; at + Step <= lane.Length; at += Step / 4f) AssertEven(lane, at);
                AssertEven(lane, lane.Length - Step);
            }
        }
    }

    private static void AssertEven(TrackPath lane, float from)
    {
        var way = Vector3.Distance(lane.GetPointOnPath(from / lane.Length), lane.GetPointOnPath((from + Step) / lane.Length));
        Assert.True(way is > 0.97f * Step and < 1.03f * Step, $"{lane} moves a car by {way} in place of {Step} at {from} of {lane.Length}.");
    }
}
