using Orvel.Gameplay.Tracks.Vehicle;

namespace Orvel.Benchmarks;

/// <summary>One frame's move of a vehicle on a closed track, turned along its path and firing the events that it passes.</summary>
internal sealed class MoveVehicle() : Figure("move-vehicle", "ns")
{
    private const int Calls = 1000;

    public override double Measure()
    {
        using var engine = new GameEngine(new EngineOptions { FixedStep = 1f / 60f });
        var path = SampleRing.Build()[0];
        var vehicle = new SceneObject("Vehicle").Add<VehicleBase>();
        vehicle.TriggerTrackAttachedEvents = true;
        vehicle.InitPosition(path, path.GetPointOnPath(0.5f));
        return Time(3000, () =>
        {
            for (var i = 0; i < Calls; i++) vehicle.MoveBy(0.06f);
        }) * 1e6 / Calls;
    }
}
