namespace Orvel.Racing.VehicleSelection;

/// <summary>A screen on which mods are tried on a car.</summary>
public interface IPodiumOwner
{
    PodiumContext? CurrentSelectedPodium { get; set; }

    PodiumContext? RecentlyTappedPodium { get; set; }

    /// <summary>Takes off the car what it still wears from before.</summary>
    void HideCurrentPowerUp();

    /// <summary>Another mod is on the car, or none.</summary>
    void SetCurrentBoostType(eBoostType boostType, ePlayerID player) { }

    /// <summary>The car turns round to show a mod at its back.</summary>
    void OnTurnAroundStarted() { }

    /// <summary>The car faces the front again.</summary>
    void OnTurnAroundEnded() { }
}
