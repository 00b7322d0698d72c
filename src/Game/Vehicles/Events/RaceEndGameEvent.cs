namespace Orvel.Racing.Core;

/// <summary>A car ended its race. Its sender may keep the event and fill it anew.</summary>
public sealed class RaceEndGameEvent(VehicleComponent vehicle, ePlayerID playerID) : BaseGameEvent
{
    public VehicleComponent Vehicle = vehicle;

    public ePlayerID PlayerID = playerID;

    public override void CleanUp()
    {
        base.CleanUp();
        Vehicle = null!;
    }
}
