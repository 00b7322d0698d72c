namespace Orvel.Racing.VehicleSelection;

/// <summary>Takes a side one step back.</summary>
public sealed class VehicleSelectionBackButton : SlidingSelectionButton;
