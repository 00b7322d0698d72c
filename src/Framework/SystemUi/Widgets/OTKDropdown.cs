using Orvel.Engine.UI;

namespace Orvel.SystemUi;

public sealed class OTKDropdown : Dropdown
{
    /// <summary>The text of the chosen option.</summary>
    public string CurrentSelection => ChosenText;
}
