namespace Orvel.Racing.Core;

/// <summary>A player's car crashed.</summary>
public sealed class VehicleCrashEvent(ePlayerID playerId) : BaseGameEvent
{
    public ePlayerID m_PlayerId = playerId;

    public override void CleanUp()
    {
        base.CleanUp();
        m_PlayerId = ePlayerID.NONE;
    }
}
