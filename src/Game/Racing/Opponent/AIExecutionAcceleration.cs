namespace Orvel.Racing.Races;

/// <summary>Taps the drive button.</summary>
public sealed partial class AIExecutionAcceleration : AIActionExecution
{
    public override void PerformAction() => Controls.m_AccelerationUIController.TriggerAccelerate();
}
