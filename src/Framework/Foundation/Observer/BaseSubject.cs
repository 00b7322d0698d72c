namespace Orvel.Patterns.Observer;

/// <summary>Keeps the observers of a subject and notifies them on its behalf.</summary>
public class BaseSubject(ISubject subject)
{
    public readonly List<IObserver> ObserverList = [];

    public ISubject Subject { get; } = subject;

    /// <summary>Adds the observer; a second registration changes nothing.</summary>
    public void RegisterObserver(IObserver observer)
    {
        if (IndexOf(observer) < 0) ObserverList.Add(observer);
    }

    public void UnregisterObserver(IObserver observer)
    {
        var index = IndexOf(observer);
        if (index >= 0) ObserverList.RemoveAt(index);
    }

    /// <summary>
    /// Calls the observers in the order of registration. One that registers meanwhile is called too; when one
    /// unregisters itself, the next is skipped.
    /// </summary>
    public virtual void NotifyObservers(object? args = null)
    {
        for (var i = 0; i < ObserverList.Count; i++)
            if (Existence.ExistsAny(ObserverList[i])) ObserverList[i].OnNotify(Subject, args);
    }

    private int IndexOf(IObserver observer)
    {
        for (var i = 0; i < ObserverList.Count; i++)
            if (ReferenceEquals(ObserverList[i], observer)) return i;
        return -1;
    }
}
