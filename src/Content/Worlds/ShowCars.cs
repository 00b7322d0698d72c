using Orvel.Content.Vehicles;
using Orvel.Gameplay.Tracks.Vehicle;

namespace Orvel.Content.Worlds;

/// <summary>Cars that drive for show, without a stage: a carrier on the lanes with a car's visual on it.</summary>
internal static class ShowCars
{
    public static ShowRacer Add(string id, ePathID lane, Transform parent)
    {
        var car = new SceneObject(id, parent);
        var carrier = car.Add<VehicleController>();
        carrier.Vehicle = car.Add<VehicleBase>();
        carrier.Vehicle.LookAtDistance = VehicleTemplates.LookAhead;
        var visual = Resources.Load<SceneObject>(CarVisuals.Folder + id)!.Clone(car.Transform).Get<VehicleVisual>()!;
        visual.Name = "Visual";
        visual.GetAsset<VehicleShadow>()!.m_Beam.Enabled = true;
        return new ShowRacer { Carrier = carrier, Visual = visual, Lane = lane };
    }
}
