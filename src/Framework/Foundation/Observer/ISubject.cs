namespace Orvel.Patterns.Observer;

/// <summary>Somebody who notifies observers.</summary>
public interface ISubject;

public interface IObserver
{
    void OnNotify(ISubject subject, object? args);
}
