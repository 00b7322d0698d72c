namespace Orvel.Gameplay.Tracks.Camera3D;

/// <summary>Flies to a viewpoint with its target in the middle of the view all the way.</summary>
public class MoveToNoLerpState : MoveToState
{
    public override void OnBegin()
    {
        base.OnBegin();
        Manager.LookAtObject = CameraTarget.TargetLookAt;
    }

    public override void OnEnd()
    {
        Manager.LookAtObject = null;
        base.OnEnd();
    }
}
