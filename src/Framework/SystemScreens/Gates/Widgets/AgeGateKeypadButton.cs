using Orvel.SystemUi;

namespace Orvel.AgeGates;

public sealed partial class AgeGateKeypadButton : OTKButton
{
    /// <summary>The digit that it sends.</summary>
    [Copied] public int ButtonNumber { get; set; }
}
