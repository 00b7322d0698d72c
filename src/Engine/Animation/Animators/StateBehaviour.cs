namespace Orvel.Engine;

/// <summary>Belongs to a state or a group of states of one animator and hears of what happens there.</summary>
public abstract class StateBehaviour : EngineObject
{
    /// <summary>The state was entered; a fade into it may still go on.</summary>
    protected virtual void OnStateEnter(Animator animator, AnimatorStateInfo state, int layer)
    {
    }

    /// <summary>Runs each time that the animator moves on while the state is shown.</summary>
    protected virtual void OnStateUpdate(Animator animator, AnimatorStateInfo state, int layer)
    {
    }

    /// <summary>The state was left, and a fade out of it has ended.</summary>
    protected virtual void OnStateExit(Animator animator, AnimatorStateInfo state, int layer)
    {
    }

    /// <summary>Runs when the clips have written the parts, for code that moves the whole object.</summary>
    protected virtual void OnStateMove(Animator animator, AnimatorStateInfo state, int layer)
    {
    }

    /// <summary>Runs after <see cref="OnStateMove"/>, for code that corrects single parts.</summary>
    protected virtual void OnStateIK(Animator animator, AnimatorStateInfo state, int layer)
    {
    }

    /// <summary>A state of the group was entered from outside of it.</summary>
    protected virtual void OnStateMachineEnter(Animator animator, int groupPathHash)
    {
    }

    protected virtual void OnStateMachineExit(Animator animator, int groupPathHash)
    {
    }

    internal void Hear(StateNotice notice, Animator animator, in AnimatorStateInfo state, int layer)
    {
        switch (notice)
        {
            case StateNotice.Enter: OnStateEnter(animator, state, layer); break;
            case StateNotice.Update: OnStateUpdate(animator, state, layer); break;
            case StateNotice.Move: OnStateMove(animator, state, layer); break;
            case StateNotice.IK: OnStateIK(animator, state, layer); break;
            case StateNotice.Exit: OnStateExit(animator, state, layer); break;
        }
    }

    internal void HearGroup(bool isEntered, Animator animator, int pathHash)
    {
        if (isEntered) OnStateMachineEnter(animator, pathHash);
        else OnStateMachineExit(animator, pathHash);
    }
}

internal enum StateNotice
{
    Enter,
    Update,
    Move,
    IK,
    Exit,
}
