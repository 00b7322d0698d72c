namespace Orvel.Engine.UI;

/// <summary>Wants to hear of one coming layout; see <see cref="Layout.Watch"/>.</summary>
public interface ILayoutWatcher
{
    /// <summary>The layout is about to be made.</summary>
    void Rebuild();

    void LayoutComplete();

    /// <summary>The graphics have followed the layout.</summary>
    void GraphicUpdateComplete();
}

/// <summary>The running canvases and event systems, and their step of the frame.</summary>
internal sealed class CanvasSystem
{
    private readonly List<Canvas> _canvases = [];
    private readonly List<ILayoutWatcher> _told = [];
    private bool _isUpdating;

    public List<ILayoutWatcher> Watchers { get; } = [];

    /// <summary>In the order in which they were enabled.</summary>
    public List<EventSystem> EventSystems { get; } = [];

    public List<Selectable> Selectables { get; } = [];

    public void Set(Canvas canvas, bool running)
    {
        if (running) _canvases.Add(canvas);
        else _canvases.Remove(canvas);
    }

    public void Update()
    {
        if (_isUpdating) return;
        _isUpdating = true;
        // Who asks again while being told hears of the next layout, so nobody can keep this one going.
        _told.AddRange(Watchers);
        Watchers.Clear();
        Tell(static watcher => watcher.Rebuild());
        ForRoots(static canvas => canvas.Arrange());
        Tell(static watcher => watcher.LayoutComplete());
        ForRoots(static canvas => canvas.Present());
        Tell(static watcher => watcher.GraphicUpdateComplete());
        _told.Clear();
        _isUpdating = false;
    }

    /// <summary>The graphic that a pointer meets: that of the topmost camera, and under it of the nearest canvas.</summary>
    public Graphic? GraphicAt(Vector2 pixel)
    {
        Graphic? best = null;
        var bestRank = (float.MinValue, float.MinValue);
        foreach (var canvas in _canvases)
        {
            if (!canvas.IsRoot || canvas.EventCamera is not { } camera || canvas.GraphicAt(pixel) is not { } graphic) continue;
            var rank = (camera.Depth, -camera.WorldToViewport(canvas.Transform.Position).Z);
            if (rank.CompareTo(bestRank) >= 0)
            {
                best = graphic;
                bestRank = rank;
            }
        }

        return best;
    }

    private void ForRoots(Action<Canvas> step)
    {
        for (var i = 0; i < _canvases.Count; i++)
            if (_canvases[i].IsRoot) Guard.Call(_canvases[i], step);
    }

    private void Tell(Action<ILayoutWatcher> notice)
    {
        foreach (var watcher in _told)
            if (Existence.ExistsAny(watcher)) Guard.Call(watcher, notice);
    }
}
