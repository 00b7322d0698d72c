namespace Orvel.Gameplay.Tracks;

/// <summary>How the texture runs along a swept mesh.</summary>
public enum ExtrusionUvMapping
{
    /// <summary>To and fro, once a ring.</summary>
    Legacy = 0,

    /// <summary>On and on, by length.</summary>
    Distance = 1,
}
