namespace Orvel.Platforms.Android;

/// <summary>One thing that the back button can do on a screen.</summary>
public abstract class AndroidBackButtonAction
{
    public virtual void Initialize(Dictionary<string, object?> parameters)
    {
    }

    public virtual void CleanUp()
    {
    }

    /// <summary>Whether it is this action's turn.</summary>
    public abstract bool CanTriggerAction();

    public abstract void TriggerAction();
}
