using Orvel.UI.Scrollers;

namespace Orvel.Racing.VehicleSelection;

/// <summary>A place in the list of one half of the screen; it is touched through that half's camera.</summary>
public sealed class VehicleSelectionItemContainer : ItemContainer;
