namespace Orvel.Patterns.Observer;

/// <summary>A component that others can observe.</summary>
public class Subject : Behaviour, ISubject
{
    private BaseSubject? _baseSubject;

    private BaseSubject Base => _baseSubject ??= new BaseSubject(this);

    /// <summary>Forgets all observers, without telling them.</summary>
    protected override void OnDestroy() => _baseSubject = null;

    public void RegisterObserver(IObserver observer) => Base.RegisterObserver(observer);

    public virtual void NotifyObservers(object? args = null) => Base.NotifyObservers(args);

    public void UnregisterObserver(IObserver observer) => Base.UnregisterObserver(observer);
}
