namespace Orvel.Initialization;

public interface IInvocable
{
    void Invoke();
}

/// <summary>Something that runs once, after the game's bootstrap.</summary>
public abstract partial class ScriptableAction : DataAsset, IInvocable
{
    public abstract void Invoke();
}
