namespace Orvel.Racing.Core;

/// <summary>The player was told that the track doesn't join the start.</summary>
public sealed class DisconnectedPopupSeenGameEvent : BaseGameEvent;
