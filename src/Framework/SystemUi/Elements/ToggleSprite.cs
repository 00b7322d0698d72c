using Orvel.Engine.UI;

namespace Orvel.SystemUi;

/// <summary>Shows one picture while a toggle is on, and another while it is off.</summary>
[Needs(typeof(OTKImage))]
public sealed partial class ToggleSprite : Behaviour
{
    [Copied] public Toggle? Toggle;
    [Copied] public Sprite? On;
    [Copied] public Sprite? Off;

    protected override void OnEnable()
    {
        Toggle?.Switched += Show;
        Show(Toggle is { IsOn: true });
    }

    protected override void OnDisable() => Toggle?.Switched -= Show;

    private void Show(bool isOn) => Get<OTKImage>()!.Sprite = isOn ? On : Off;
}
