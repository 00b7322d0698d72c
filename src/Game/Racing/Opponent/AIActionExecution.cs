namespace Orvel.Racing.Races;

/// <summary>What an action of the computer does.</summary>
public abstract partial class AIActionExecution : Component
{
    private AIAction? _action;

    /// <summary>The buttons of the driven car: the computer's are those that the child doesn't use.</summary>
    protected RaceUIPlayer Controls
    {
        get
        {
            var driver = _action!.AIVehicleController;
            var isLeft = driver.VehicleComponent.IsHuman == GameStatus.Instance.FlipControlsEnabled;
            return isLeft ? driver.Race.m_RaceUI.m_LeftControls : driver.Race.m_RaceUI.m_RightControls;
        }
    }

    public virtual void Initialize(AIAction aiAction) => _action = aiAction;

    public virtual void CleanUp() => _action = null;

    public abstract void PerformAction();
}
