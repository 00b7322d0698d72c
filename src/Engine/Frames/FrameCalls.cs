namespace Orvel.Engine;

/// <summary>Calls the running behaviours, by rank and then in order of enabling.</summary>
internal sealed class FrameCalls
{
    private readonly OrderedCalls _starts = new();
    private readonly OrderedCalls _frames = new();
    private readonly OrderedCalls _lateFrames = new();
    private readonly OrderedCalls _notices = new();
    private long _lastOrder;

    public int Count => _frames.Count;

    public void Add(Behaviour behaviour)
    {
        var kind = ComponentKind.Of(behaviour.GetType());
        behaviour.FrameOrder = ++_lastOrder;
        if (!behaviour.IsStarted) _starts.Add(behaviour, kind.Rank);
        if (kind.HasFrame) _frames.Add(behaviour, kind.Rank);
        if (kind.HasLateFrame) _lateFrames.Add(behaviour, kind.Rank);
        if (kind.HasNotices) _notices.Add(behaviour, kind.Rank);
    }

    public void Remove(Behaviour behaviour)
    {
        _starts.Remove(behaviour);
        _frames.Remove(behaviour);
        _lateFrames.Remove(behaviour);
        _notices.Remove(behaviour);
    }

    /// <summary>First calls, also of behaviours that appear while this runs.</summary>
    public void CallFirstFrames()
    {
        while (_starts.Count > 0) _starts.Drain(static behaviour => behaviour.CallFirstFrame());
    }

    public void CallFrames() => _frames.Each(static behaviour =>
    {
        if (behaviour.IsStarted) behaviour.CallFrame();
    });

    public void CallLateFrames() => _lateFrames.Each(static behaviour =>
    {
        if (behaviour.IsStarted) behaviour.CallLateFrame();
    });

    public void TellFocus(bool focused) => _notices.Each(focused
        ? static behaviour => behaviour.CallAppFocus(true)
        : static behaviour => behaviour.CallAppFocus(false));

    public void TellPause(bool paused) => _notices.Each(paused
        ? static behaviour => behaviour.CallAppPause(true)
        : static behaviour => behaviour.CallAppPause(false));

    public void TellQuit() => _notices.Each(static behaviour => behaviour.CallAppQuit());
}
