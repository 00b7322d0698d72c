using Orvel.Content.Pieces;
using Orvel.Content.Tracks;
using Orvel.Content.Vehicles;

namespace Orvel.Content.Tests.Pieces;

/// <summary>The pieces that turn cars over, or help them along.</summary>
public sealed class RideTests : Racing.RaceTest
{
    [Theory]
    [InlineData("Corkscrew", false, 1)]
    [InlineData("DragonSwirl", true, 1)]
    [InlineData("GrindDoubleLoop", false, 2)]
    [InlineData("GrindDoubleLoop", true, 2)]
    public void A_car_is_turned_upside_down_and_stays_on_the_road(string id, bool isBackwards, int times)
    {
        var (layout, ride) = (new TrackLayout(new Vector3(0.5f, 0f, 5f), 90f).Add(PieceTable.RaceStart), PieceTable.Find(id)!);
        var beyond = TrackOf(OpenBuilder(TrackLines.Of((isBackwards ? layout.AddBackwards(ride) : layout.Add(ride)).Add(PieceTable.Straight, PieceTable.Straight)))[2]);
        var (car, turns, wasOver) = (AddCar(), 0, false);
        Until(() => car.IsAttachedToTrack, "The car didn't set off");
        Until(() =>
        {
            Assert.True(car.IsAttachedToTrack);
            var isOver = car.VehicleBase.Transform.Up.Y < -0.8f;
            (turns, wasOver) = (turns + (isOver && !wasOver ? 1 : 0), isOver);
            return beyond.IsVehicleOnTracks(car);
        }, "The car didn't get through");
        Assert.Equal(times, turns);
        Assert.Empty(Problems);
    }

    [Theory]
    [InlineData("Cyclone", false, "wind")]
    [InlineData("Cyclone", true, "headwind")]
    [InlineData("LTSacredFireHill", true, "fire")]
    public void A_piece_gives_what_it_promises(string id, bool isBackwards, string gift)
    {
        Begin(SampleTracks.OvalWith(PieceTable.Find(id)!, isBackwards), 3f);
        var car = Car;
        var modifier = gift switch { "wind" => Modifiers.WindWith, "headwind" => Modifiers.WindAgainst, "fire" => Modifiers.FirePush, _ => Modifiers.SpeedBoost };
        DriveUntil(() => car.m_VehicleStatsHandler.HasModifier(modifier), $"No {gift}", 8f);
        Assert.InRange(car.VehicleBase.Transform.Position.X, 7.5f, 12f);
        DriveUntil(() => !car.m_VehicleStatsHandler.HasModifier(modifier), $"The {gift} didn't end", 3f);
        Assert.Empty(Problems);
    }
}
