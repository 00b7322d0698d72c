using Orvel.Gameplay.Tracks.Vehicle;

namespace Orvel.Gameplay.Tracks.Navigation.AutoPilot;

/// <summary>Halts any player who touches the colliders of its object.</summary>
public class AutoPilotStop : TriggerListener
{
    public Action<Player>? OnPlayerStop;

    protected override void OnTriggerEnter(Collider other)
    {
        if (other.Get<Player>() is not { } player) return;
        player.CurrentVelocity = 0f;
        player.TargetVelocityRatio = 0f;
        OnPlayerStop?.Invoke(player);
    }
}
