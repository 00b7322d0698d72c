namespace Orvel.Racing.RacePayoff;

/// <summary>Marks the panel that announces a new level.</summary>
public sealed class LevelUpPanel : Component;
