using Orvel.Flow;
using Orvel.Videos.Views;

namespace Orvel.Racing.Menu;

/// <summary>Plays the film with which the very first start begins, and leads on to the menu. It is no step of any other start.</summary>
public sealed partial class OpeningView : VideoView
{
    /// <summary>1 once the film has begun on this computer.</summary>
    public const string SHOWN_KEY = "OpeningFilmShown";

    private const string Action = "GO_TO_OPENING";

    // Whoever has built a track knows the game.
    private static bool IsDue =>
        Preferences.GetInt(SHOWN_KEY) == 0 && !ZoomvaleInitializer.SkipFTUX && !GameStatus.Instance.FTUXController.SimpleTracksBuilderFTUXComplete;

    /// <summary>The way to the film when it is due, and otherwise that one.</summary>
    public static string Before(string action) => IsDue && FlowManager.Instance.FlowActions.ContainsKey(Action) ? Action : action;

    protected override void OnViewOpened()
    {
        // Before it plays: a film that is cut short, by whatever it is, never stands before the menu again.
        Preferences.SetInt(SHOWN_KEY, 1);
        Preferences.Save();
        base.OnViewOpened();
    }
}
