namespace Orvel.Gameplay.Tracks;

/// <summary>How finely track meshes are made; the names appear in the names of meshes.</summary>
public enum TrackDefinition
{
    Low = 0,
    Mid = 1,
    High = 2,
    None = 3,
}
