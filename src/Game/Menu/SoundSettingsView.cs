using Orvel.Patterns.Observer;
using Orvel.Settings;
using Orvel.TouchInput.Components;
using Orvel.UI.Components;

namespace Orvel.Racing.Menu;

/// <summary>The switches for what is heard.</summary>
public sealed partial class SoundSettingsView : StagedView
{
    [Copied] public UIToggleButton? MusicSwitch;

    [Copied] public UIToggleButton? EffectsSwitch;

    public override void OnViewLoaded(Dictionary<string, object?>? parameters)
    {
        base.OnViewLoaded(parameters);
        Follow(MusicSwitch!, UserPreferences.MusicEnabled);
        Follow(EffectsSwitch!, UserPreferences.SoundEffectsEnabled);
    }

    public override void OnNotify(ISubject subject, object? args)
    {
        base.OnNotify(subject, args);
        if (args is not ButtonComponentState.ButtonFire) return;
        if (ReferenceEquals(subject, MusicSwitch)) UserPreferences.MusicEnabled = MusicSwitch!.ButtonOn;
        else if (ReferenceEquals(subject, EffectsSwitch)) UserPreferences.SoundEffectsEnabled = EffectsSwitch!.ButtonOn;
    }

    private void Follow(UIToggleButton toggle, bool isOn)
    {
        toggle.SetButtonOn(isOn);
        toggle.RegisterObserver(this);
    }
}
