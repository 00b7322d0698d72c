using System.Collections.Concurrent;

namespace Orvel.Engine;

/// <summary>Hands work from any thread to the main thread, which empties the queue once a frame.</summary>
public sealed class MainThreadQueue
{
    private readonly ConcurrentQueue<Action> _work = new();

    public void Post(Action work) => _work.Enqueue(work);

    internal void Run()
    {
        for (var count = _work.Count; count > 0 && _work.TryDequeue(out var work); count--)
            Guard.Call(work, static action => action());
    }
}
