using Orvel.SystemUi;

namespace Orvel.Settings;

/// <summary>Is there when the app has said what a reset does.</summary>
public sealed partial class ResetSection : SettingsSection
{
    [Copied] public OTKButton? _resetButton;

    protected override bool IsSectionEnabled() => base.IsSectionEnabled() && SettingsConfiguration.ResetHandler is not null;

    protected override void RegisterDelegates() => _resetButton?.Released += OnReleased;

    protected override void UnregisterDelegates() => _resetButton?.Released -= OnReleased;

    private void OnReleased(IOTKButton button) => SettingsConfiguration.ResetHandler?.ShowConfirmationPrompt();
}
