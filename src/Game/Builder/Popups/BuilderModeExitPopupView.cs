namespace Orvel.Racing.Builder;

/// <summary>Asks whether to save the track and leave.</summary>
public sealed partial class BuilderModeExitPopupView : BuilderPopupView
{
    public override void OnViewLoaded(Dictionary<string, object?>? parameters)
    {
        base.OnViewLoaded(parameters);
        m_Message.SetKey(QuitQuestion);
    }

    public static class ViewInputKeys
    {
        public const string TRACK_HAS_NAME_KEY = "Track_Has_Name";
    }

    public static class ViewOutputKeys
    {
        public const string IS_EXIT_CONFIRMED_KEY = "Is_Exit_Confirmed";
        public const string IS_EXIT_CONFIRMED_WITH_NAME_KEY = "Is_Exit_Confirmed_With_Name";
    }
}
