namespace Orvel.Engine;

/// <summary>The running renderers, in no order.</summary>
internal sealed class RendererList
{
    private Renderer[] _all = new Renderer[256];
    private int _count;

    public ReadOnlySpan<Renderer> All => _all.AsSpan(0, _count);

    public void Set(Renderer renderer, bool running)
    {
        if (running) Add(renderer);
        else Remove(renderer);
    }

    private void Add(Renderer renderer)
    {
        if (renderer.ListIndex >= 0) return;
        if (_count == _all.Length) Array.Resize(ref _all, _count * 2);
        renderer.ListIndex = _count;
        _all[_count++] = renderer;
    }

    private void Remove(Renderer renderer)
    {
        if (renderer.ListIndex < 0) return;
        var last = _all[--_count];
        _all[renderer.ListIndex] = last;
        last.ListIndex = renderer.ListIndex;
        _all[_count] = null!;
        renderer.ListIndex = -1;
    }
}
