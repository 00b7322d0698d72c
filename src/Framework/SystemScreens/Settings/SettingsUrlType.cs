namespace Orvel.Settings;

/// <summary>The pages that the settings can lead to.</summary>
public enum SettingsUrlType
{
    None = 0,
    Orvel = 1,
    Facebook = 2,
    MoreApps = 3,
    MoreFaq = 4,
    PrivacyPolicy = 5,
    UserAgreement = 6,
    Youtube = 7,
}
