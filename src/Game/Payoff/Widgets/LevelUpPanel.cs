namespace Orvel.Racing.RacePayoff;

/// <summary>Marks the panel that tells of a new level.</summary>
public sealed class LevelUpPanel : Component;
