using Orvel.Gameplay.Tracks.Vehicle;

namespace Orvel.Gameplay.Tracks.Utilities.Tools;

/// <summary>Puts a player on a path and gives a developer a button for full throttle.</summary>
public partial class TestControls : Behaviour
{
    private const float Acceleration = 90f;

    private static readonly Rect s_button = new(10f, 70f, 50f, 30f);

    [Copied] public Player Player = null!;

    /// <summary>The vehicle begins at its point nearest to the world's origin.</summary>
    [Copied] public TrackPath InitialTrackPath = null!;

    protected override void OnCreate() => Player.Vehicle?.InitPosition(InitialTrackPath, Vector3.Zero);

    protected override void OnFrame()
    {
        if (Overlay.Button(s_button, "Accel"))
        {
            Player.Acceleration = Acceleration;
            Player.TargetVelocityRatio = 1f;
        }
    }
}
