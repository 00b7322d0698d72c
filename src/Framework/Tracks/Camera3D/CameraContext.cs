using Orvel.Patterns.States;

namespace Orvel.Gameplay.Tracks.Camera3D;

/// <summary>Runs the camera's states, and moves the camera after them; that also while the state machines are paused.</summary>
public class CameraContext : Context
{
    protected override void OnLateFrame()
    {
        base.OnLateFrame();
        Camera3DManager.Instance?.UpdateCamera();
    }
}
