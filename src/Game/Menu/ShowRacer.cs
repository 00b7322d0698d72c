using Orvel.Gameplay.Tracks.Vehicle;

namespace Orvel.Racing.Menu;

/// <summary>A car of a <see cref="LapShow"/>.</summary>
[Record]
public sealed partial class ShowRacer
{
    public VehicleBase? Vehicle;

    /// <summary>Where it starts; it stays on that side of the road.</summary>
    public ePathID Lane;

    /// <summary>Shown while it pulls ahead.</summary>
    public ParticleSystem? BoostSparks;

    /// <summary>Shown while it pulls ahead.</summary>
    public List<TrailRenderer> BoostTrails = [];
}
