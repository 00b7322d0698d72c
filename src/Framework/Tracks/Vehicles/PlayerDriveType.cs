namespace Orvel.Gameplay.Tracks.Vehicle;

/// <summary>How the player drives.</summary>
public enum PlayerDriveType
{
    None = 0,

    /// <summary>A lever asks for a velocity.</summary>
    Handle = 1,

    /// <summary>Each tap adds speed.</summary>
    Tap = 2,
}
