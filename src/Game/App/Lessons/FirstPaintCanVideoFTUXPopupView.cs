namespace Orvel.Racing.Menu;

/// <summary>Explains the first can of paint.</summary>
public sealed partial class FirstPaintCanVideoFTUXPopupView : FirstCustomizationFTUXPopupView
{
    protected override string VoiceOverSequence => "VO_FTUX_REWARD_NEW_SKIN_SEQUENCE";

    protected override (float Time, PayoffAudioEvents.eEventType Sound) Change => (0.75f, PayoffAudioEvents.eEventType.FIRST_SKIN_NEW_PAINT_ON);
}
