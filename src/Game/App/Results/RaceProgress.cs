using Orvel.Gameplay.Tracks;

namespace Orvel.Racing.Races;

/// <summary>How far a racer has come in the present race, and from where.</summary>
public sealed class RaceProgress
{
    /// <summary>Set to 0 before each race.</summary>
    public int LapsCompleted { get; set; } = 1;

    public int BoltsAcquired { get; set; }

    public int SuperBoltsAcquired { get; set; }

    public Transform? StartAnchor { get; set; }

    public TrackPath? StartPath { get; set; }

    public VehicleComponent.eLaneType StartLane { get; set; }

    /// <summary>The pieces from which the racer flew against a toy and came back.</summary>
    public HashSet<TrackPieceComponent> ThrownBackFrom { get; } = [];

    /// <summary>Lets go of the track, which may be gone before the results are.</summary>
    public void LeaveTrack()
    {
        StartAnchor = null;
        StartPath = null;
        ThrownBackFrom.Clear();
    }
}
