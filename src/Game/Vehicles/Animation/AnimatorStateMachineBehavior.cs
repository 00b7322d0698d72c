namespace Orvel.Racing.Vehicles;

/// <summary>Tells code when an animator enters and leaves the state that carries it.</summary>
public sealed class AnimatorStateMachineBehavior : StateBehaviour
{
    private Action? _entered, _left;

    public event Action OnStateEnterAction
    {
        add => _entered = _entered - value + value;
        remove => _entered -= value;
    }

    public event Action OnStateExitAction
    {
        add => _left = _left - value + value;
        remove => _left -= value;
    }

    protected override void OnStateEnter(Animator animator, AnimatorStateInfo state, int layer) => _entered?.Invoke();

    protected override void OnStateExit(Animator animator, AnimatorStateInfo state, int layer) => _left?.Invoke();
}
