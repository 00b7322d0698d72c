using Orvel.SystemUi;

namespace Orvel.Racing.Menu;

/// <summary>Stands for a level of the picture's quality.</summary>
public sealed class TierToggleButton : OTKToggleButton
{
    public int Tier { get; set; }
}
