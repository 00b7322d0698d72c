namespace Orvel.Racing.Menu;

/// <summary>A car of a <see cref="LapShow"/>.</summary>
[Record]
public sealed partial class ShowRacer
{
    /// <summary>Holds what is moved along the lanes.</summary>
    public VehicleController Carrier = null!;

    public VehicleVisual Visual = null!;

    /// <summary>Where it starts; it stays on that side of the road.</summary>
    public ePathID Lane;
}
