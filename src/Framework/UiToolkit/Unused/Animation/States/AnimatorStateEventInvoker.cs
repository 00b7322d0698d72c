using Moment = Orvel.Animations.StateMachineBehaviourFlags;

namespace Orvel.Animations;

/// <summary>Raises events for selected callbacks of an animator state: first the event asset assigned to the callback, then the C# event.</summary>
public sealed class AnimatorStateEventInvoker : AnimatorBehaviour, IDisposable
{
    private bool _hasTransitionedIn;
    private bool _isTransitioningOut;

    public event AnimatorStateEvent? StateEntered, StateExited, StateIK, StateMoved, StateUpdated, StateTransitionInEnded, StateTransitionOutStarted;

    public event AnimatorStateMachineEvent? StateMachineEntered, StateMachineExited;

    public Moment Flags { get; init; }

    public Dictionary<Moment, ScriptableAnimatorStateEvent> StateEvents { get; } = [];

    public Dictionary<Moment, ScriptableAnimatorStateMachineEvent> StateMachineEvents { get; } = [];

    public void Dispose()
    {
        StateEntered = StateExited = StateIK = StateMoved = StateUpdated = StateTransitionInEnded = StateTransitionOutStarted = null;
        StateMachineEntered = StateMachineExited = null;
    }

    protected override void OnDestroy() => Dispose();

    protected override void OnMoment(Moment moment, IAnimatorStateEventArgs args)
    {
        if (moment == Moment.OnStateEnter) _hasTransitionedIn = _isTransitioningOut = false;
        if (moment == Moment.OnStateExit) CheckTransitionOut(args);
        Raise(moment, args);
        if (moment is Moment.OnStateEnter or Moment.OnStateUpdate) CheckTransitionIn(args);
        if (moment == Moment.OnStateUpdate) CheckTransitionOut(args);
    }

    protected override void OnGroupMoment(Moment moment, IAnimatorStateMachineEventArgs args)
    {
        if ((Flags & moment) == 0) return;
        StateMachineEvents.GetValueOrDefault(moment)?.Invoke(args);
        (moment == Moment.OnStateMachineEnter ? StateMachineEntered : StateMachineExited)?.Invoke(this, args);
    }

    private void CheckTransitionIn(IAnimatorStateEventArgs args)
    {
        if (_hasTransitionedIn || args.Animator.StateOf(args.LayerIndex).NameHash != args.StateInfo.NameHash) return;
        _hasTransitionedIn = true;
        Raise(Moment.OnStateTransitionInEnded, args);
    }

    private void CheckTransitionOut(IAnimatorStateEventArgs args)
    {
        var next = args.Animator.NextStateOf(args.LayerIndex);
        if (_isTransitioningOut || (next.Exists ? next : args.Animator.StateOf(args.LayerIndex)).NameHash == args.StateInfo.NameHash) return;
        _isTransitioningOut = true;
        Raise(Moment.OnStateTransitionOutStarted, args);
    }

    private void Raise(Moment moment, IAnimatorStateEventArgs args)
    {
        if ((Flags & moment) == 0) return;
        StateEvents.GetValueOrDefault(moment)?.Invoke(args);
        var listeners = moment switch
        {
            Moment.OnStateEnter => StateEntered,
            Moment.OnStateExit => StateExited,
            Moment.OnStateIK => StateIK,
            Moment.OnStateMove => StateMoved,
            Moment.OnStateUpdate => StateUpdated,
            Moment.OnStateTransitionInEnded => StateTransitionInEnded,
            _ => StateTransitionOutStarted,
        };
        listeners?.Invoke(this, args);
    }
}
