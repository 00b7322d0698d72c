namespace Orvel.Audio.Voiceovers;

// Ways to take lines back, from one request to everything.
public sealed partial class VoiceoverManager
{
    /// <summary>
    /// Silences and forgets all lines. Callbacks aren't called; only <see cref="VoiceoverEnded"/> tells of the one that was spoken.
    /// </summary>
    public void Stop()
    {
        foreach (var line in _activeVoiceovers) line.Stop();
        Clear(_activeVoiceovers, false);
        Clear(_pendingVoiceovers, false);
        Clear(_queuedVoiceovers, false);
        StopCurrent();
    }

    /// <summary>Silences and forgets the requests for one resource, without a word to anybody.</summary>
    public void Stop(VoiceoverResource? resource)
    {
        if (!resource.Exists())
        {
            Log.Warning("Passed null resource into Stop()", this);
            return;
        }

        foreach (var line in _activeVoiceovers)
            if (line.Resource == resource) line.Stop();
        Remove(_activeVoiceovers, resource);
        Cancel(resource);
    }

    /// <summary>Ends the line that is spoken, with its callbacks; the next one of the queue may start.</summary>
    public void StopCurrent()
    {
        if (_currentVoiceover is { } current) StopAndEnd(current);
    }

    /// <summary>Takes back the requests for a resource that have not started.</summary>
    public void Cancel(VoiceoverResource resource)
    {
        CancelDelayed(resource);
        CancelQueued(resource);
    }

    public void CancelDelayed(VoiceoverResource resource) => Remove(_pendingVoiceovers, resource);

    public void CancelQueued(VoiceoverResource resource) => Remove(_queuedVoiceovers, resource);

    public void ClearDelayed() => Clear(_pendingVoiceovers, false);

    public void ClearQueued() => Clear(_queuedVoiceovers, false);

    /// <summary>Collections begin anew with their next request. A line that is spoken or waits goes on, and tells its end.</summary>
    public void ClearCached()
    {
        List<ManagedVoiceover> forgotten = [.. _cachedVoiceovers.Values];
        _cachedVoiceovers.Clear();
        foreach (var line in forgotten) ReleaseIfUnused(line);
    }

    public void ClearSpecificVOFromCache(VoiceoverResource resource)
    {
        if (_cachedVoiceovers.Remove(resource, out var line)) ReleaseIfUnused(line);
    }

    /// <summary>Silences and forgets everything without a callback, and frees what isn't used any more when asked to.</summary>
    public void UnloadAllVoiceovers(bool unloadUnusedAssets)
    {
        _currentVoiceover?.Stop();
        _currentVoiceover?.Destroy();
        _currentVoiceover = null;
        foreach (var lines in (List<ManagedVoiceover>[])
            [_discardBuffer, _activeVoiceovers, _pendingVoiceovers, _disabledVoiceovers, _queuedVoiceovers])
        {
            Clear(lines, true);
        }

        ClearCached();
        if (unloadUnusedAssets) Resources.ReleaseUnused();
    }

    private static void Remove(List<ManagedVoiceover> lines, VoiceoverResource resource) => lines.RemoveAll(line => line.Resource == resource);

    /// <summary>Empties a list and releases what was in it. What is cached lives on, unless it is to leave the cache too.</summary>
    private void Clear(List<ManagedVoiceover> lines, bool alsoCached)
    {
        foreach (var line in lines)
        {
            if (!alsoCached && _cachedVoiceovers.ContainsKey(line.Resource)) continue;
            _cachedVoiceovers.Remove(line.Resource);
            line.Destroy();
        }

        lines.Clear();
    }
}
