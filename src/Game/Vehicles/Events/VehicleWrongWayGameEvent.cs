namespace Orvel.Racing.Core;

/// <summary>A player's car goes the wrong way.</summary>
public sealed class VehicleWrongWayGameEvent(ePlayerID playerID) : BaseGameEvent
{
    public ePlayerID PlayerID { get; private set; } = playerID;

    public override void CleanUp()
    {
        base.CleanUp();
        PlayerID = ePlayerID.NONE;
    }
}
