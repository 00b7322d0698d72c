namespace Orvel.Racing.Vehicles;

/// <summary>The blast off the line, as long as the taps of the countdown have earned.</summary>
public sealed partial class VehicleRaceStartBoostState : VehicleSpeedBoostState
{
    protected override void AddModifiers()
    {
        Stats.AddModifier(m_BoostModifier);
        Boost.BoostStarted(false);
    }
}
