namespace Orvel.Racing.VehicleSelection;

/// <summary>A podium that only waits, and takes no taps.</summary>
public sealed class PodiumLevelingState : PodiumState;
