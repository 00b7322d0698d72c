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
public record struct Finger(int Id, FingerPhase Phase, Vector2 Position, Vector2 Delta, float DeltaTime, int Taps);

/// <summary>
/// The fingers of this frame, in pixels of the picture from its lower left corner. Hosts and scripts feed events; the frame reads them.
/// </summary>
public sealed class TouchInput
{
    public const int MostFingers = 5;

    private readonly List<Finger> _fingers = [];
    private readonly Queue<(int Id, FingerPhase Phase, Vector2 Position)> _events = new();

    /// <summary>The fingers that are down, or went up in this frame.</summary>
    public IReadOnlyList<Finger> Fingers => _fingers;

    /// <summary>How far the wheel turned in this frame.</summary>
    public float Wheel { get; private set; }

    /// <summary>Tells of a finger; it counts from the next frame on.</summary>
    public void Feed(int id, FingerPhase phase, Vector2 position) => _events.Enqueue((id, phase, position));
}
