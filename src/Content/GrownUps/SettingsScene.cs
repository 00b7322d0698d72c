using Orvel.Content.Forms;
using Orvel.Content.Templates;
using Orvel.Settings;
using Orvel.SystemUi;

namespace Orvel.Content.GrownUps;

/// <summary>The settings: a list of rows on the evening's violet. "Configs/Settings" says which of them are shown.</summary>
internal static class SettingsScene
{
    public const string Name = "Settings";

    public static void Build()
    {
        var view = Form.AddView<SettingsView>(Name);
        var canvas = view._canvas!;
        // Wider than any window's picture.
        Form.AddImage("Evening", "CupboardWall", canvas).Filling(-1000f, -1000f, -400f, -400f).SceneObject
            .Add<BoxCollider>().SceneObject.Add<OTKTouchBlocker>();
        Form.AddImage("Sheet", "Sheet", canvas).At(0f, -43f, 948f, 634f);
        Form.AddText("Title", "SETTINGS_TITLE_LABEL", 60, canvas).At(0f, 326f, 800f, 80f);
        var list = Form.AddList("List", 12f, canvas, 70f).At(0f, -46f, 900f, 592f);
        view._content = list.Content!;
        AddRows(new SettingsRows(view._content));
        var back = FormControls.AddRoundButton("Back", "Back", ButtonColour.Sky, canvas).At(-594f, 296f, 124f, 124f);
        view.SceneObject.Add<SettingsHeader>()._homeButton = back.SceneObject.Add<FlowButtonEffect>();
        canvas.SceneObject.Add<OTKAutoScroller>()._edgePadding = 0f;
        var navigation = canvas.SceneObject.Add<OrvelSettingsNavigationLayout>();
        navigation._navigationGroups = list.SceneObject.GetAllInChildren<NavigationGroup>(true);
        navigation._leftTarget = back;
        navigation.Initialize(canvas.SceneObject.Add<CanvasElementEvents>());
    }

    private static void AddRows(SettingsRows rows)
    {
        rows.AddSwitch<MusicSection>("Music", "SETTINGS_MUSIC", SectionIds.AudioMusic, "Music", "MusicOff");
        rows.AddSwitch<SoundEffectsSection>("Sound", "SETTINGS_SOUND_EFFECTS", SectionIds.Audio, "Sound", "SoundOff");
        rows.AddSwitch<VoiceoversSection>("Voices", "SETTINGS_VOICES", SectionIds.AudioVoiceovers, "Voice", "VoiceOff");
        var languages = rows.AddChoice<LanguageSection>("Language", "SETTINGS_LANGUAGE", SectionIds.Language, "Language", 3);
        languages._toggleTemplate = SettingsRows.AddOption<LanguageToggleButton>(languages);
        var quality = rows.AddChoice<TierSection>("Quality", "SETTINGS_GRAPHIC_QUALITY", "", "Screen", 2);
        quality.m_ToggleTemplate = SettingsRows.AddOption<TierToggleButton>(quality);
        quality.m_TierLocKeys = ["GRAPHIC_QUALITY_LOW", "GRAPHIC_QUALITY_MEDIUM", "GRAPHIC_QUALITY_HIGH", "GRAPHIC_QUALITY_BEST"];
        rows.AddSwitch<FlipControlsSection>("Flip", "SETTINGS_FLIP_CONTROLS", "", "Flip", "Flip");
        rows.AddText<HowToPlaySection>("HowToPlay", "SETTINGS_HOW_TO_PLAY", SectionIds.HowToPlay, "Help");
        rows.AddText<CreditsSection>("Credits", "SETTINGS_CREDITS", SectionIds.Credits, "Heart");
        rows.AddLink<HelpAndFaqOpenUrlButtonEffect>("Help", "SETTINGS_HELP_BUTTON", SectionIds.HelpAndFaq, "Help")._urlType = SettingsUrlType.MoreFaq;
        rows.AddLink<PrivacyPolicyButtonEffect>("Privacy", "SETTINGS_PRIVACY_POLICY_BUTTON", SectionIds.PrivacyPolicy, "Page")._urlType =
            SettingsUrlType.PrivacyPolicy;
        rows.AddLink<UserAgreementButtonEffect>("Terms", "SETTINGS_USER_AGREEMENT_BUTTON", SectionIds.UserAgreement, "Page")._urlType =
            SettingsUrlType.UserAgreement;
        rows.AddAgeRating();
        rows.AddLink<RateThisAppButtonEffect>("Rate", "RATE_APP_BTN", SectionIds.RateThisApp, "Star");
        rows.AddLink<OpenUrlButtonEffect>("More", "SETTINGS_MORE_APPS", SectionIds.MoreOrvel, "Leave")._urlType = SettingsUrlType.MoreApps;
        rows.AddSwitch<AdvertisementsSection>("Ads", "SETTINGS_ADVERTISEMENTS", SectionIds.Advertisements, "Screen", "Screen");
        var reset = rows.AddButton<ResetSection>("Reset", "SETTINGS_RESET", SectionIds.Reset, "Delete", out var button);
        reset._resetButton = button;
        rows.AddVersion();
    }
}
