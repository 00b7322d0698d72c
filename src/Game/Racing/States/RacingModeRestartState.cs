namespace Orvel.Racing.Races;

/// <summary>Begins the race anew.</summary>
public sealed partial class RacingModeRestartState : RacingModeState
{
    public override void StartState()
    {
        base.StartState();
        Race.SetState(eRacingModeStateID.INITIALIZE);
    }
}
