namespace Orvel.Racing.Races;

/// <summary>
/// Tells shaders where the car is that a race camera follows, so that a ride's road leaves out what would hide it, and toys fade that stand right before the lens.
/// </summary>
internal sealed class CarSight(Camera camera, RacingCameraContext context)
{
    private const string Place = "_CarInSight";

    /// <summary>Tiles before the lens in which toys fade. They fill half a screen sooner than a whole one.</summary>
    private const float Room = 1.2f, RoomOnHalfAScreen = 1.4f;

    /// <summary>There the lens is low, and the lifts lie right before it.</summary>
    private const float RoomAtStart = 0.8f;

    private bool IsAtStart => context.CurrentMode is IntroRacingCameraState || context is { IsBlending: true, PreviousMode: IntroRacingCameraState };

    public void Open()
    {
        Graphics.BeforeCamera -= Tell;
        Graphics.BeforeCamera += Tell;
    }

    public void Close()
    {
        Graphics.BeforeCamera -= Tell;
        Graphics.Globals.SetVector(Place, default);
    }

    private void Tell(Camera drawn)
    {
        if (drawn != camera || !context.Vehicle.Exists()) return;
        var room = IsAtStart ? RoomAtStart : camera.Aspect > 1f ? Room : RoomOnHalfAScreen;
        Graphics.Globals.SetVector(Place, new Vector4(context.CarInSight, room));
    }
}
