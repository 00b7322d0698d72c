using Orvel.Events;

namespace Orvel.Animations;

/// <summary>The callbacks of an animator state that a behaviour can react to.</summary>
[Flags]
public enum StateMachineBehaviourFlags
{
    None = 0,
    OnStateEnter = 2,
    OnStateExit = 4,
    OnStateIK = 8,
    OnStateMove = 16,
    OnStateUpdate = 32,
    OnStateMachineEnter = 64,
    OnStateMachineExit = 128,

    /// <summary>Raised only by <see cref="AnimatorStateEventInvoker"/>.</summary>
    OnStateTransitionInEnded = 256,
    /// <summary>Raised only by <see cref="AnimatorStateEventInvoker"/>.</summary>
    OnStateTransitionOutStarted = 512,
}

/// <summary>Data of an animator state event. The same object is reused for every event, so copy what you want to keep.</summary>
public interface IAnimatorStateEventArgs
{
    Animator Animator { get; }

    int LayerIndex { get; }

    AnimatorStateInfo StateInfo { get; }
}

public interface IAnimatorStateMachineEventArgs
{
    Animator Animator { get; }

    int StateMachinePathHash { get; }
}

public sealed class AnimatorStateEventArgs : IAnimatorStateEventArgs
{
    public Animator Animator { get; private set; } = null!;

    public int LayerIndex { get; private set; }

    public AnimatorStateInfo StateInfo { get; private set; }

    public AnimatorStateEventArgs Fill(Animator animator, AnimatorStateInfo state, int layer)
    {
        Animator = animator;
        StateInfo = state;
        LayerIndex = layer;
        return this;
    }
}

public sealed record AnimatorStateMachineEventArgs(Animator Animator, int StateMachinePathHash) : IAnimatorStateMachineEventArgs;

public delegate void AnimatorStateEvent(IAnimatorBehaviour behaviour, IAnimatorStateEventArgs args);

public delegate void AnimatorStateMachineEvent(IAnimatorBehaviour behaviour, IAnimatorStateMachineEventArgs args);

public sealed class ScriptableAnimatorStateEvent : ScriptableEvent<IAnimatorStateEventArgs>;

public sealed class ScriptableAnimatorStateMachineEvent : ScriptableEvent<IAnimatorStateMachineEventArgs>;

public sealed class ScriptableAnimatorStateEventHandler : ScriptableEventHandler<IAnimatorStateEventArgs>;

public sealed class ScriptableAnimatorStateMachineEventHandler : ScriptableEventHandler<IAnimatorStateMachineEventArgs>;
