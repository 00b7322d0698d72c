namespace Orvel.Racing.Core;

/// <summary>A player's car is back on the road.</summary>
public sealed class VehicleRespawnEvent(ePlayerID playerId) : BaseGameEvent
{
    public ePlayerID m_PlayerId = playerId;

    public override void CleanUp()
    {
        base.CleanUp();
        m_PlayerId = ePlayerID.NONE;
    }
}
