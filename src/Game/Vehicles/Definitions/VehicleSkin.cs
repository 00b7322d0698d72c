namespace Orvel.Racing.Vehicles;

/// <summary>A chosen skin.</summary>
[Record]
public sealed partial class VehicleSkin
{
    public string? m_ID;
}
