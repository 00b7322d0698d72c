namespace Orvel.Racing.Payoff;

/// <summary>What is saved of all rewards together.</summary>
public sealed class RewardItemProgressionData
{
    public const string SAVE_KEY = "RewardItemProgressionData";

    /// <summary>In the order in which they were won.</summary>
    public List<string> UnlockedRewardItemIDs { get; private init; } = [];

    /// <summary>The car that was chosen last comes first.</summary>
    public List<eVehicleID> VehicleUseOrder { get; set; } = [eVehicleID.Razazi];

    /// <summary>How many rewards were given, without those that came with another.</summary>
    public int LastRewardCategoryIndex { get; set; }

    public string? CurrentSelectedPack { get; set; }

    public bool HasUnlockedRewards => UnlockedRewardItemIDs.Count > 0;

    public static RewardItemProgressionData Load() => SavedRecords.Load<Stored>(SAVE_KEY) is not { } stored ? new() : new()
    {
        UnlockedRewardItemIDs = stored.UnlockedRewardItemIDs ?? [],
        VehicleUseOrder = stored.VehicleUseOrder ?? [eVehicleID.Razazi],
        LastRewardCategoryIndex = stored.LastRewardCategoryIndex,
        CurrentSelectedPack = stored.CurrentSelectedPack,
    };

    public void Save() =>
        SavedRecords.Save(SAVE_KEY, new Stored(UnlockedRewardItemIDs, VehicleUseOrder, LastRewardCategoryIndex, CurrentSelectedPack));

    public void AddUnlockedReward(RewardItem item)
    {
        if (UnlockedRewardItemIDs.Contains(item.m_ID)) return;
        UnlockedRewardItemIDs.Add(item.m_ID);
        Save();
    }

    internal sealed record Stored(
        List<string>? UnlockedRewardItemIDs, List<eVehicleID>? VehicleUseOrder, int LastRewardCategoryIndex, string? CurrentSelectedPack);
}
