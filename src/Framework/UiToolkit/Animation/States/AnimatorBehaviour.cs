namespace Orvel.Animations;

public interface IAnimatorBehaviour
{
    /// <summary>A looping state has begun anew.</summary>
    event AnimatorStateEvent? Looped;

    /// <summary>What it is found by, in any case.</summary>
    string ID { get; }

    /// <summary>How often the state has run through.</summary>
    int Iteration { get; }
}

/// <summary>Base of what is attached to an animator's states. It counts the state's loops, and brings all its moments to one method.</summary>
public abstract class AnimatorBehaviour : StateBehaviour, IAnimatorBehaviour
{
    private readonly AnimatorStateEventArgs _stateEventArgs = new();
    private float _previousNormalizedTime;

    public event AnimatorStateEvent? Looped;

    public virtual string ID { get; init; } = "";

    public virtual int Iteration { get; private protected set; }

    public static T? Find<T>(Animator animator, string id) where T : class, IAnimatorBehaviour
    {
        ArgumentNullException.ThrowIfNull(animator);
        return AnimatorStateEventHandler.GetBehaviour(animator.GetBehaviours<T>(), id);
    }

    protected virtual void OnLooped(IAnimatorStateEventArgs args) => Looped?.Invoke(this, args);

    /// <summary>One of the state's five moments, after the loops were counted.</summary>
    protected abstract void OnMoment(StateMachineBehaviourFlags moment, IAnimatorStateEventArgs args);

    /// <summary>A group of states was entered or left.</summary>
    protected virtual void OnGroupMoment(StateMachineBehaviourFlags moment, IAnimatorStateMachineEventArgs args)
    {
    }

    protected sealed override void OnStateEnter(Animator animator, AnimatorStateInfo state, int layer)
    {
        Iteration = 0;
        _previousNormalizedTime = state.NormalizedTime % 1f;
        OnMoment(StateMachineBehaviourFlags.OnStateEnter, _stateEventArgs.Fill(animator, state, layer));
    }

    protected sealed override void OnStateUpdate(Animator animator, AnimatorStateInfo state, int layer)
    {
        Iteration = (int)state.NormalizedTime;
        var time = state.NormalizedTime - Iteration;
        if (state.Loops && time < _previousNormalizedTime) OnLooped(_stateEventArgs.Fill(animator, state, layer));
        _previousNormalizedTime = time;
        OnMoment(StateMachineBehaviourFlags.OnStateUpdate, _stateEventArgs.Fill(animator, state, layer));
    }

    protected sealed override void OnStateExit(Animator animator, AnimatorStateInfo state, int layer) =>
        OnMoment(StateMachineBehaviourFlags.OnStateExit, _stateEventArgs.Fill(animator, state, layer));

    protected sealed override void OnStateMove(Animator animator, AnimatorStateInfo state, int layer) =>
        OnMoment(StateMachineBehaviourFlags.OnStateMove, _stateEventArgs.Fill(animator, state, layer));

    protected sealed override void OnStateIK(Animator animator, AnimatorStateInfo state, int layer) =>
        OnMoment(StateMachineBehaviourFlags.OnStateIK, _stateEventArgs.Fill(animator, state, layer));

    protected sealed override void OnStateMachineEnter(Animator animator, int groupPathHash) =>
        OnGroupMoment(StateMachineBehaviourFlags.OnStateMachineEnter, new AnimatorStateMachineEventArgs(animator, groupPathHash));

    protected sealed override void OnStateMachineExit(Animator animator, int groupPathHash) =>
        OnGroupMoment(StateMachineBehaviourFlags.OnStateMachineExit, new AnimatorStateMachineEventArgs(animator, groupPathHash));
}
