namespace Orvel.Racing.VehicleSelection;

/// <summary>The mod is still to win.</summary>
public sealed class PodiumLockedState : PodiumState
{
    public override void StartState()
    {
        base.StartState();
        m_PodiumVisual!.LockPodiumVisual();
    }
}
