namespace Orvel.Flow;

/// <summary>Views one over the other; the last is on top.</summary>
public sealed class ViewStack
{
    private readonly List<View> _views = [];

    public int Count => _views.Count;

    public View this[int index] => _views[index];

    public void Push(View view) => _views.Add(view);

    /// <summary>Takes the top view off; null when there is none.</summary>
    public View? Pop()
    {
        var top = Peek();
        if (top is not null) _views.RemoveAt(_views.Count - 1);
        return top;
    }

    public View? Peek() => _views.Count > 0 ? _views[^1] : null;

    /// <summary>The place of the lowest view with that key, counted from the bottom; -1 when there is none.</summary>
    public int IndexOf(string viewKey) => _views.FindIndex(view => view.Key == viewKey);

    /// <summary>The views from a place up to the top.</summary>
    public List<View> From(int index) => _views[index..];

    public void Clear() => _views.Clear();
}
