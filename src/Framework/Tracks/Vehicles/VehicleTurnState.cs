namespace Orvel.Gameplay.Tracks.Vehicle;

public enum VehicleTurnState
{
    None = 0,
    Left = 1,
    Right = 2,
}
