namespace Orvel.Racing.Races;

/// <summary>Says whether it is the moment for an action of the computer.</summary>
public abstract partial class AIActionCondition : Component
{
    public const float DEFAULT_ACTION_INTERVAL = 0.1f;

    /// <summary>The least seconds from one performance to the next.</summary>
    [Copied] public float m_ActionInterval = DEFAULT_ACTION_INTERVAL;

    private AIAction? _action;

    protected AIVehicleController Driver => _action!.AIVehicleController;

    public virtual void Initialize(AIAction aiAction) => _action = aiAction;

    public virtual void CleanUp() => _action = null;

    public abstract bool CanPerformAction(float lastPerformActionTime, float currentTime);

    protected virtual bool ActionIntervalCheck(float lastPerformActionTime, float currentTime) =>
        m_ActionInterval <= currentTime - lastPerformActionTime;
}
