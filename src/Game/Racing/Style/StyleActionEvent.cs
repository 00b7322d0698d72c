namespace Orvel.Racing.Core;

/// <summary>A player's car did a trick.</summary>
public sealed class StyleActionEvent(StyleActionData.eStyleActionID styleActionID, ePlayerID playerID) : BaseGameEvent
{
    public StyleActionData.eStyleActionID StyleActionID { get; } = styleActionID;

    public ePlayerID PlayerID { get; } = playerID;
}
