namespace Orvel.Racing.Core;

/// <summary>Sent when a player's car performs a stunt.</summary>
public sealed class StyleActionEvent(StyleActionData.eStyleActionID styleActionID, ePlayerID playerID) : BaseGameEvent
{
    public StyleActionData.eStyleActionID StyleActionID { get; } = styleActionID;

    public ePlayerID PlayerID { get; } = playerID;
}
