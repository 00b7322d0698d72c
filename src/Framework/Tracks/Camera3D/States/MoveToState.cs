namespace Orvel.Gameplay.Tracks.Camera3D;

/// <summary>Flies to a viewpoint and stays; the view turns on the way.</summary>
public partial class MoveToState : CameraState
{
    [Copied] public CameraTarget CameraTarget { get; set; } = new();

    public override void OnBegin()
    {
        base.OnBegin();
        FlyTo(CameraTarget.TargetPosition, CameraTarget.TargetLookAt);
    }

    public override string GetNextStateId() => "";
}
