namespace Orvel.Racing.VehicleSelection;

/// <summary>The mod is free to take: its button waits.</summary>
public sealed class PodiumShowcaseUnselectedState : PodiumShowcaseState
{
    public override void StartState()
    {
        base.StartState();
        m_PodiumVisual!.UpdatePodiumVisual(isSelected: false);
        m_PodiumUnSelectedSequence = m_PodiumVisual.UnselectedPodiumAnim(() => Podium.ShowStand(false));
    }
}
