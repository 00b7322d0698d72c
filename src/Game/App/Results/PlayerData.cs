namespace Orvel.Racing.Players;

/// <summary>Who races with what, how far they have come and how it ended.</summary>
public sealed class PlayerData
{
    public PlayerData(VehicleDefinition vehicleDefinition, ePlayerID playerID, eBoostType selectedBoostModType, string selectedSkinId, bool isHuman)
    {
        VehicleDefinition = vehicleDefinition;
        PlayerID = playerID;
        SelectedBoostModType = selectedBoostModType;
        SelectedSkinId = selectedSkinId;
        IsHuman = isHuman;
    }

    /// <summary>The computer, in a skin drawn by chance and without a mod.</summary>
    public PlayerData(ePlayerID playerID, VehicleDefinition vehicleDefinition)
        : this(vehicleDefinition, playerID, eBoostType.NONE, vehicleDefinition.GetRandomSkinData()?.m_SkinId ?? "", isHuman: false)
    {
    }

    /// <summary>The skin that the car wears: the chosen one, or one that it has won since.</summary>
    public string SelectedSkinId { get; set; }

    public eBoostType SelectedBoostModType { get; }

    public ePlayerID PlayerID { get; }

    public VehicleDefinition VehicleDefinition { get; }

    /// <summary>Null until a race is over, and always for the computer.</summary>
    public RaceResults? RaceResult { get; set; }

    public RaceProgress RaceProgress { get; set; } = new();

    public bool IsHuman { get; set; }
}
