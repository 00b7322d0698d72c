using Orvel.Patterns.Singleton;
using Orvel.Saving;

namespace Orvel.Ratings;

/// <summary>Counts the rounds that the player has finished, by which a request for a rating would be due. There is no store to rate in.</summary>
public sealed class RateThisAppManager : SingletonComponent<RateThisAppManager>
{
    private const string LoopsKey = "RateThisAppLoopsComplete";

    public static int GameLoopsCompletedLifetime => SaveManager.Instance.Load(LoopsKey, 0);

    public int GameLoopsCompletedThisSession { get; private set; }

    /// <summary>Counts a round; answers whether the player was asked.</summary>
    public bool TriggerPopup()
    {
        GameLoopsCompletedThisSession++;
        SaveManager.Instance.Save(LoopsKey, GameLoopsCompletedLifetime + 1);
        return false;
    }
}
