namespace Orvel.Gameplay.Tracks.Camera3D;

/// <summary>Flies to the overview.</summary>
public partial class ZoomOutState : CameraState
{
    /// <summary>Where the overview is seen from, and its middle.</summary>
    [Copied] public SceneObject ZoomOutPosition = null!, ZoomOutLookAtTarget = null!;

    public override void OnBegin()
    {
        base.OnBegin();
        FlyTo(ZoomOutPosition, ZoomOutLookAtTarget);
    }
}
