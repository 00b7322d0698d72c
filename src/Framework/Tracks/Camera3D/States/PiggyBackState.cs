namespace Orvel.Gameplay.Tracks.Camera3D;

/// <summary>Rides on one object and looks at another.</summary>
public partial class PiggyBackState : CameraState
{
    [Copied] public CameraTarget CameraTarget { get; set; } = new();

    public override void OnBegin()
    {
        base.OnBegin();
        Manager.SnapToPosition = false;
        Manager.PiggyBackObject = CameraTarget.TargetPosition;
        Manager.LookAtObject = CameraTarget.TargetLookAt;
    }

    public override void OnEnd()
    {
        Manager.PiggyBackObject = Manager.LookAtObject = null;
        base.OnEnd();
    }
}
