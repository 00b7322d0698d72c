using Orvel.Engine.UI;

namespace Orvel.Settings;

/// <summary>Marks a group that older layouts moved clear of a notch. The safe area does that now, so it removes itself.</summary>
public sealed partial class SettingsNotchDodger : Component
{
    [Copied] public LayoutGroup? _layoutGroup;

    protected override void OnCreate() => this.Destroy();
}
