namespace Orvel.Engine;

/// <summary>Completes what was asked for in earlier frames.</summary>
internal sealed class RequestQueue
{
    private readonly List<(ResourceRequest Request, long Frame)> _waiting = [];

    public void Add(ResourceRequest request) => _waiting.Add((request, Clock.FrameCount));

    public void Finish()
    {
        var due = 0;
        while (due < _waiting.Count && _waiting[due].Frame < Clock.FrameCount) due++;
        for (var i = 0; i < due; i++) Guard.Call(_waiting[i].Request, static request => request.FinishNow());
        _waiting.RemoveRange(0, due);
    }
}
