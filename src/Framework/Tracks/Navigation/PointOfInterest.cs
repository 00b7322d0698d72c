using Orvel.Gameplay.Tracks.Camera3D;
using Orvel.Gameplay.Tracks.Navigation.AutoPilot;
using Orvel.Types;

namespace Orvel.Gameplay.Tracks.Navigation;

/// <summary>A place that routes lead to, known by the name of its object.</summary>
public partial class PointOfInterest : Component
{
    [Copied, TypeSafeEnum(typeof(PointOfInterestType))] private string _pointOfInterestType = "";

    /// <summary>From where a camera shows the place.</summary>
    [Copied] public CameraTarget? CameraTarget { get; set; }

    /// <summary>What stops a player there.</summary>
    [Copied] public AutoPilotZone? AutoPilotZone { get; set; }

    /// <summary>Who is on this path has arrived.</summary>
    [Copied] public TrackPath? Path { get; set; }

    public PointOfInterestType? PointOfInterestType
    {
        get => PointOfInterestType.Find(_pointOfInterestType);
        set => _pointOfInterestType = value?.Value ?? "";
    }
}
