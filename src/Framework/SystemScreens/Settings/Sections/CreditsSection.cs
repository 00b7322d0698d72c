namespace Orvel.Settings;

public sealed class CreditsSection : TextSection
{
    protected override void Initialize(SettingsConfiguration configuration) => KeptText = configuration.Credits;
}
