namespace Orvel.Flow;

/// <summary>
/// How far the change of screens under way has come: it is triggered, those who leave are awaited, the next screen is
/// loaded, and its opening is awaited.
/// </summary>
internal sealed class ChangeProgress
{
    private int _leaving;
    private int _opening;

    /// <summary>True in each of the steps, and between two changes only when neither waits for anything.</summary>
    public bool IsBusy => IsTriggering || IsLoading || _leaving > 0 || _opening > 0;

    /// <summary>An action is looked up, and the present screen may still refuse it.</summary>
    public bool IsTriggering { get; set; }

    /// <summary>From the moment at which all have left until the next screen is there.</summary>
    public bool IsLoading { get; set; }

    public bool IsOpening => _opening > 0;

    /// <summary>The action that leads on, and how.</summary>
    public ViewChange? Change { get; private set; }

    /// <summary>The screen from which the change started; null once the next one is there.</summary>
    public ViewNode? Origin { get; private set; }

    /// <summary>Called when the change is complete.</summary>
    public OnViewDisplayed? OnViewDisplayed { get; set; }

    /// <summary>Counts up with each change, so that one that has waited sees that a newer one has taken over.</summary>
    public int Number { get; private set; }

    public void Begin(ViewChange change, ViewNode? origin)
    {
        Number++;
        Change = change;
        Origin = origin;
        OnViewDisplayed = change.OnViewDisplayed;
    }

    /// <summary>A new start takes over. What was under way ends where it stands, and its callback, whose moment won't come, isn't called.</summary>
    public void Abandon()
    {
        Number++;
        _leaving = 0;
        _opening = 0;
        OnViewDisplayed = null;
        EndLoading();
    }

    /// <summary>So many views were asked to close, or to lose the focus.</summary>
    public void AwaitLeaving(int views) => _leaving = views;

    /// <summary>One of them has. True when it was the last; one that closes by itself, or twice, must not repeat the change.</summary>
    public bool HaveAllLeft() => _leaving > 0 && --_leaving == 0;

    public void AwaitOpening() => _opening++;

    /// <summary>A view has opened, or has the focus back. True when none is awaited any more.</summary>
    public bool HaveAllOpened()
    {
        _opening = Math.Max(0, _opening - 1);
        return _opening == 0;
    }

    /// <summary>The next screen is there, or won't come.</summary>
    public void EndLoading()
    {
        StopTriggering();
        Origin = null;
    }

    /// <summary>Neither an action nor a load is under way.</summary>
    public void StopTriggering()
    {
        IsTriggering = false;
        IsLoading = false;
    }
}
