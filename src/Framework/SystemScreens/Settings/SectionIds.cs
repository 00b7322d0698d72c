namespace Orvel.Settings;

/// <summary>The names by which the configuration switches sections off.</summary>
public static class SectionIds
{
    public const string Advertisements = "ADVERTISEMENTS";
    public const string Audio = "AUDIO";
    public const string AudioMusic = "AUDIO_MUSIC";
    public const string AudioVoiceovers = "AUDIO_VOICEOVERS";
    public const string Credits = "CREDITS";
    public const string HelpAndFaq = "HELP_AND_FAQ";
    public const string HowToPlay = "HOW_TO_PLAY";
    public const string Language = "LANGUAGE";
    public const string MoreOrvel = "MORE_ORVEL";
    public const string PrivacyPolicy = "PRIVACY_POLICY";
    public const string RateThisApp = "RATE_THIS_APP";
    public const string Reset = "RESET";
    public const string SocialNetworking = "SOCIAL_NETWORKING";
    public const string Social = "SOCIAL";
    public const string SocialFacebook = "SOCIAL_FACEBOOK";
    public const string SocialWebsite = "SOCIAL_WEBSITE";
    public const string SocialYoutube = "SOCIAL_YOUTUBE";
    public const string UserAgreement = "USER_AGREEMENT";
    public const string Version = "VERSION";
}
