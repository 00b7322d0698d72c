namespace Orvel.Racing.Menu;

/// <summary>Explains the first mod.</summary>
public sealed partial class FirstCarModVideoFTUXPopupView : FirstCustomizationFTUXPopupView
{
    protected override string VoiceOverSequence => "VO_FTUX_REWARD_NEW_MOD_SEQUENCE";

    protected override (float Time, PayoffAudioEvents.eEventType Sound) Change => (2f / 3f, PayoffAudioEvents.eEventType.FIRST_MOD_NEW_MOD_ON);
}
