using Orvel.Saving;

namespace Orvel.Racing.Payoff;

/// <summary>Some seconds lie between the spark that fills a meter and its present. A game that ends in them still owes the reward.</summary>
internal static class OwedReward
{
    private const string SaveKey = "OwedReward";

    private static RewardItemContainer Rewards => GameStatus.Instance.RewardItemsContainer;

    /// <summary>Notes the reward itself, and not that one is due, so that it can't be given twice.</summary>
    public static void Note(eVehicleID car)
    {
        if (Rewards.GetNextReward(car) is { } reward) SaveManager.Instance.Save(SaveKey, reward.m_ID);
    }

    /// <summary>Unlocks what was noted, unless its present has done so.</summary>
    public static void Settle()
    {
        if (!SaveManager.Instance.ContainsKey(SaveKey)) return;
        if (Rewards.GetRewardItem(SaveManager.Instance.Load(SaveKey, "")) is { RewardStatus: eRewardStatus.LOCKED } reward) Rewards.SetItemUnlocked(reward);
        SaveManager.Instance.Remove(SaveKey);
    }
}
