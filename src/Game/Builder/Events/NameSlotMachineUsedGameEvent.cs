namespace Orvel.Racing.Core;

/// <summary>The reels gave a track another name than the one it came with.</summary>
public sealed class NameSlotMachineUsedGameEvent : BaseGameEvent;
