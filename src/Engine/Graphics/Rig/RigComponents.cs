namespace Orvel.Engine;

/// <summary>Finds where a virtual camera stands, from what it follows. One on the camera's object.</summary>
public abstract partial class RigPosition : Behaviour
{
    /// <summary>Moves the camera for this moment; only called while it follows something.</summary>
    protected abstract void Move(VirtualCamera camera, Transform target, ref RigState state, in RigMoment moment);

    internal void CallMove(VirtualCamera camera, Transform target, ref RigState state, in RigMoment moment) =>
        Move(camera, target, ref state, moment);
}

/// <summary>Adds corrections to a virtual camera after each of its steps. Any number on the camera's object.</summary>
public abstract partial class RigExtension : Behaviour
{
    protected abstract void AfterStage(VirtualCamera camera, RigStage stage, ref RigState state, float deltaTime);

    internal void CallAfterStage(VirtualCamera camera, RigStage stage, ref RigState state, float deltaTime) =>
        AfterStage(camera, stage, ref state, deltaTime);
}
