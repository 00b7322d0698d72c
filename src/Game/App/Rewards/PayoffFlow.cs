using Orvel.Flow;
using Orvel.Saving;

namespace Orvel.Racing.Payoff;

/// <summary>What the screens after a race ask about the way on.</summary>
internal static class PayoffFlow
{
    public static bool HasPlayerOneWon => GameStatus.Instance.PlayerOneData?.RaceResult is { SinglePlayerIsWinner: true };

    public static bool HasRewardLeft(eVehicleID car) => GameStatus.Instance.RewardItemsContainer.GetNextReward(car) is not null;

    /// <summary>The car has won everything, and hasn't been celebrated for it.</summary>
    public static bool IsCelebrationDue(eVehicleID car) => !HasRewardLeft(car) && !ProgressionHandler.WasVehicleCompleteProgressionShown(car);

    /// <summary>False when the popup will never come, so that nobody waits for it.</summary>
    public static bool OpenPopup(string action, Dictionary<string, object?>? parameters = null)
    {
        if (FlowManager.IsInstanceNull) return false;
        var willWait = FlowManager.Instance.IsBusy;
        return FlowManager.Instance.TriggerAction(action, parameters) || willWait;
    }

    public static bool ExplainPresent(Transform present) => OpenPopup(
        GameConstants.FlowManagerConstants.Actions.GO_TO_FIRST_POWERCORE_INTRO_POPUP,
        new() { [GameConstants.FlowManagerConstants.Parameters.POWER_CORE_LOCATION] = present.Position });

    /// <summary>What is won is on the disk before it is seen, so that no crash takes it back.</summary>
    public static void WriteToDisk()
    {
        SaveManager.Instance.SaveChanges();
        Preferences.Save();
    }
}
