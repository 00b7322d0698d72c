using Orvel.Settings;

namespace Orvel.Racing.Menu;

/// <summary>Moves the buttons of a race for one to the other side.</summary>
public sealed class FlipControlsSection : ToggleSwitchSection
{
    protected override bool LoadState() => !GameStatus.IsInstanceNull && GameStatus.Instance.FlipControlsEnabled;

    protected override void SaveState(bool isOn)
    {
        if (!GameStatus.IsInstanceNull) GameStatus.Instance.FlipControlsEnabled = isOn;
    }
}
