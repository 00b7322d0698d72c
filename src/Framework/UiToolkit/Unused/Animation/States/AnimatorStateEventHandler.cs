using System.Linq;
using Moment = Orvel.Animations.StateMachineBehaviourFlags;

namespace Orvel.Animations;

/// <summary>
/// Base class for components that handle selected events of the <see cref="AnimatorStateEventInvoker"/> with a given id. Active while enabled.
/// </summary>
public abstract partial class AnimatorStateEventHandler : Behaviour
{
    [Copied] public string _behaviourID = "";
    [Copied] public Moment _flags;
    [Copied] private Animator? _animator;

    private AnimatorStateEventInvoker? _heard;

    /// <summary>The one on this object, unless another is set.</summary>
    public Animator? Animator { get => _animator; set => SetAnimator(value); }

    /// <summary>Returns the first behaviour with the id, ignoring case, or null.</summary>
    public static T? GetBehaviour<T>(IEnumerable<T?> behaviours, string id) where T : class, IAnimatorBehaviour
    {
        ArgumentNullException.ThrowIfNull(behaviours);
        ArgumentNullException.ThrowIfNull(id);
        return behaviours.FirstOrDefault(behaviour => id.Equals(behaviour?.ID, StringComparison.OrdinalIgnoreCase));
    }

    public void SetAnimator(Animator? animator)
    {
        UnregisterCallbacks();
        _animator = animator;
        if (animator.Exists() && IsActiveAndEnabled) RegisterCallbacks(animator);
    }

    protected abstract void OnStateEntered(IAnimatorBehaviour behaviour, IAnimatorStateEventArgs args);

    protected abstract void OnStateExited(IAnimatorBehaviour behaviour, IAnimatorStateEventArgs args);

    protected abstract void OnStateIK(IAnimatorBehaviour behaviour, IAnimatorStateEventArgs args);

    protected abstract void OnStateMoved(IAnimatorBehaviour behaviour, IAnimatorStateEventArgs args);

    protected abstract void OnStateUpdated(IAnimatorBehaviour behaviour, IAnimatorStateEventArgs args);

    protected abstract void OnStateMachineEntered(IAnimatorBehaviour behaviour, IAnimatorStateMachineEventArgs args);

    protected abstract void OnStateMachineExited(IAnimatorBehaviour behaviour, IAnimatorStateMachineEventArgs args);

    protected override void OnEnable() => RegisterCallbacks((_animator ??= Get<Animator>())!);

    protected override void OnDisable() => UnregisterCallbacks();

    private void RegisterCallbacks(Animator animator)
    {
        ArgumentNullException.ThrowIfNull(animator);
        UnregisterCallbacks();
        if (_behaviourID.Length == 0 || (_heard = AnimatorBehaviour.Find<AnimatorStateEventInvoker>(animator, _behaviourID)) is null) return;
        if (_flags.HasFlag(Moment.OnStateEnter)) _heard.StateEntered += OnStateEntered;
        if (_flags.HasFlag(Moment.OnStateExit)) _heard.StateExited += OnStateExited;
        if (_flags.HasFlag(Moment.OnStateIK)) _heard.StateIK += OnStateIK;
        if (_flags.HasFlag(Moment.OnStateMove)) _heard.StateMoved += OnStateMoved;
        if (_flags.HasFlag(Moment.OnStateUpdate)) _heard.StateUpdated += OnStateUpdated;
        if (_flags.HasFlag(Moment.OnStateMachineEnter)) _heard.StateMachineEntered += OnStateMachineEntered;
        if (_flags.HasFlag(Moment.OnStateMachineExit)) _heard.StateMachineExited += OnStateMachineExited;
    }

    private void UnregisterCallbacks()
    {
        if (_heard is null) return;
        _heard.StateEntered -= OnStateEntered;
        _heard.StateExited -= OnStateExited;
        _heard.StateIK -= OnStateIK;
        _heard.StateMoved -= OnStateMoved;
        _heard.StateUpdated -= OnStateUpdated;
        _heard.StateMachineEntered -= OnStateMachineEntered;
        _heard.StateMachineExited -= OnStateMachineExited;
        _heard = null;
    }
}
