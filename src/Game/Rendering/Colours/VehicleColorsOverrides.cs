namespace Orvel.Racing.Rendering;

/// <summary>What a screen changes in the materials of the cars that it shows.</summary>
public sealed partial class VehicleColorsOverrides : Component
{
    /// <summary>The first for each car counts.</summary>
    [Copied] public List<VehicleColorOverride> m_ColorOverrides = [];

    public VehicleColorOverride? GetColorOverride(eVehicleID vehicleID) =>
        m_ColorOverrides.Find(entry => entry.Exists() && entry.m_VehicleID == vehicleID);
}
