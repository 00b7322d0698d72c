namespace Orvel.Engine;

/// <summary>The life of a touch, with the numbers that touch events carry.</summary>
public enum FingerPhase
{
    Began = 0,
    Moved = 1,
    Stationary = 2,
    Ended = 3,
    Canceled = 4,
}

/// <summary>A finger on the picture: the mouse is 0, real fingers are 1 to 4.</summary>
/// <param name="Id">The finger's number, kept while it is down.</param>
/// <param name="Position">Pixels of the picture from its lower left corner.</param>
/// <param name="Delta">The way since the last frame, in pixels.</param>
/// <param name="DeltaTime">Seconds since the last frame.</param>
/// <param name="Taps">1 for a first touch, 2 for one that quickly follows at the same place, and so on.</param>
public record struct Finger(int Id, FingerPhase Phase, Vector2 Position, Vector2 Delta, float DeltaTime, int Taps)
{
    public readonly bool IsDown => Phase < FingerPhase.Ended;
}
