namespace Orvel.Racing.Vehicles;

/// <summary>The blast off the line, as long as the taps of the countdown have earned.</summary>
public sealed partial class VehicleRaceStartBoostState : VehicleSpeedBoostState
{
    protected override void AddModifiers()
    {
        // However short it is, it ends as softly as a whole one.
        Stats.AddModifier(m_BoostModifier, age: MathF.Max(0f, m_BoostModifier.m_Duration - Boost.m_DefaultBoostDuration * Boost.CurrentBoostRatio));
        Boost.BoostStarted(false);
    }
}
