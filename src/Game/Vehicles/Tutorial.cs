namespace Orvel.Racing.Vehicles;

/// <summary>What vehicles ask about the player's progress through the tutorials.</summary>
internal static class Tutorial
{
    public static bool IsFirstRace => GameStatus.Instance?.FTUXController is { FirstRaceFTUXComplete: false };

    public static bool KnowsBoost => GameStatus.Instance?.FTUXController is { BoostFTUXComplete: true };
}
