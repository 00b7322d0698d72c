using Orvel.Patterns.Observer;

namespace Orvel.Patterns.Singleton;

/// <summary>What scene singletons of all kinds have in common.</summary>
public abstract class SingletonComponent : SubjectObserver
{
    protected override void OnCreate() => Initialize();

    /// <summary>Gives up the slot.</summary>
    public abstract void Clear();

    /// <summary>Takes the slot and sets the singleton up; replacements call the base first.</summary>
    protected abstract void Initialize();

    protected override void OnDestroy()
    {
        base.OnDestroy();
        Clear();
    }
}
