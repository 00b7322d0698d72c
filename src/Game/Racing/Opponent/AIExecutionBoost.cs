namespace Orvel.Racing.Races;

/// <summary>Presses the blast button.</summary>
public sealed partial class AIExecutionBoost : AIActionExecution
{
    public override void PerformAction() => Controls.m_BoostUIController.TriggerBoostButtonFire();
}
