namespace Orvel.Racing.Vehicles;

/// <summary>Tells code when an animator enters and leaves the state that carries it.</summary>
public sealed partial class AnimatorStateMachineBehavior : StateBehaviour
{
    [UniqueListeners] public partial event Action OnStateEnterAction;
    [UniqueListeners] public partial event Action OnStateExitAction;

    protected override void OnStateEnter(Animator animator, AnimatorStateInfo state, int layer) => m_OnStateEnterAction?.Invoke();

    protected override void OnStateExit(Animator animator, AnimatorStateInfo state, int layer) => m_OnStateExitAction?.Invoke();
}
