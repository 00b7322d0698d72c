using Orvel.SystemUi;

namespace Orvel.Settings;

/// <summary>A row whose switch shows and changes something that is kept.</summary>
public abstract partial class ToggleSwitchSection : SettingsSection
{
    [Copied] public OTKToggle? _switch;

    protected abstract bool LoadState();

    protected abstract void SaveState(bool isOn);

    protected override void OnCreate() => _switch?.IsOn = LoadState();

    protected override void RegisterDelegates() => _switch?.ValueChanged += SaveState;

    protected override void UnregisterDelegates() => _switch?.ValueChanged -= SaveState;
}
