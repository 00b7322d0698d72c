using Orvel.Saving;

namespace Orvel.Content.Tests.Settings;

public sealed class ServiceSettingsTests : ContentTest
{
    [Fact]
    public void What_is_saved_is_signed_with_fixed_texts_of_our_own()
    {
        var settings = SavingSettings.Current;
        foreach (var text in new[] { settings.SaveFilePrefix, settings.SaveFileSuffix, settings.PreferencePrefix, settings.PreferenceSuffix })
            Assert.Matches("^[0-9A-Za-z]{16}$", text);
    }
}
