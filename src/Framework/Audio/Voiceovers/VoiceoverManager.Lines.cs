namespace Orvel.Audio.Voiceovers;

// What becomes of a line whose turn has come.
public sealed partial class VoiceoverManager
{
    private readonly List<ManagedVoiceover> _queuedVoiceovers = [];
    private int _previousQueuedVoiceoversCount;

    /// <summary>The line that started last.</summary>
    private ManagedVoiceover? _currentVoiceover;

    private void Process(ManagedVoiceover line)
    {
        // A sequence that is under way isn't barred by its own start.
        if (_disabledVoiceovers.Contains(line) && !line.IsUnderWay) Ignore(line);
        else if (_currentVoiceover is not { IsPlaying: true } current) Start(line);
        else if (line.Equals(current)) Ignore(line);
        else if (line.Resource.IsQueueable) Enqueue(line);
        else if (line.IsForced || line.Resource.Priority > current.Resource.Priority) Interrupt(current, line);
        else Ignore(line);
    }

    private void Enqueue(ManagedVoiceover line)
    {
        _queuedVoiceovers.Add(line);
        _previousQueuedVoiceoversCount = _queuedVoiceovers.Count;
    }

    private void Interrupt(ManagedVoiceover current, ManagedVoiceover line)
    {
        current.OnInterrupted();
        StopAndEnd(current);
        _currentVoiceover = line;
        Start(line);
    }

    private void Start(ManagedVoiceover line)
    {
        if (line.Resource is RandomVoiceover random) random.Current = random.Next;
        if (!line.Resource.AudioClip.Exists())
        {
            Ignore(line);
            return;
        }

        _currentVoiceover = line;
        if (!Holds(_activeVoiceovers, line)) _activeVoiceovers.Add(line);
        line.Reset();
        line.PlaybackDuration = line.Resource.PlaybackDuration;
        if (IsEnabled) line.Play();
        TellStart(line);
    }

    private void Ignore(ManagedVoiceover line)
    {
        Guard.Raise(s_voiceoverIgnored.Value, line);
        line.OnIgnored();
        TellStart(line);
        End(line, false);
    }

    private void TellStart(ManagedVoiceover line)
    {
        Guard.Raise(s_voiceoverStarted.Value, line);
        line.OnStarted();
        if (line.DisableDuration > 0f) Disable(line);
    }

    /// <summary>Bars a line, or the one that was picked from a random one, until its time is over.</summary>
    private void Disable(ManagedVoiceover line)
    {
        if (line.Resource is RandomVoiceover { DisableMode: DisableDurationMode.Individual } random)
        {
            if (!random.Current.Exists()) return;
            line = RequestFor(random.Current, null, null);
        }

        line.PlaybackDuration = line.Resource.PlaybackDuration;
        if (!_disabledVoiceovers.Contains(line)) _disabledVoiceovers.Add(line);
        _cachedVoiceovers.TryAdd(line.Resource, line);
    }

    private void StopAndEnd(ManagedVoiceover line)
    {
        line.Stop();
        End(line, true);
    }

    /// <summary>Ends this request alone: an equal one may be spoken meanwhile, and goes on.</summary>
    private void End(ManagedVoiceover line, bool isStopped)
    {
        var wasHeard = line.IsUnderWay || _currentVoiceover == line;
        _postPlaybackDelay = line.PostPlaybackDelayDuration;
        Drop(_activeVoiceovers, line);
        Drop(_pendingVoiceovers, line);
        // Whoever hears of the end may ask for the line again, and that request must stay.
        Drop(_discardBuffer, line);
        _queuedVoiceovers.Remove(line);
        // A line that is barred goes on counting until it may be said again.
        if (!Holds(_disabledVoiceovers, line)) line.Reset();
        if (line == _currentVoiceover) _currentVoiceover = null;
        if (line.Resource is VoiceoverSequence sequence && GoesOn(line, sequence, isStopped))
        {
            line.IsUnderWay = wasHeard;
            Process(line);
            return;
        }

        line.IsUnderWay = false;
        line.OnEnded();
        Guard.Raise(s_voiceoverEnded.Value, line);
        if (line.Resource is VoiceoverSequence ended) ended.Reset();
        StartNextQueued();
        ReleaseIfUnused(line);
    }

    /// <summary>Moves a sequence on to its next line; false when it has ended.</summary>
    private bool GoesOn(ManagedVoiceover line, VoiceoverSequence sequence, bool isStopped)
    {
        if (sequence.IsCurrentLast)
        {
            if (_cachedVoiceovers.GetValueOrDefault(sequence) == line) _cachedVoiceovers.Remove(sequence);
            return false;
        }

        if (isStopped) return false;
        sequence.Current?.OnEnded();
        sequence.CurrentIndex++;
        return sequence.Current is not null;
    }

    private void StartNextQueued()
    {
        if (_queuedVoiceovers.Count > 0)
        {
            if (IsPlaying) return;
            var next = _queuedVoiceovers[0];
            _queuedVoiceovers.RemoveAt(0);
            Start(next);
        }
        else if (_previousQueuedVoiceoversCount >= 1)
        {
            _previousQueuedVoiceoversCount = 0;
            Guard.Raise(OnQueueEmpty);
        }
    }

    /// <summary>Each request has a copy of its resource, which goes when nobody will play it again.</summary>
    private void ReleaseIfUnused(ManagedVoiceover line)
    {
        if (_cachedVoiceovers.GetValueOrDefault(line.Resource) == line || Holds(_activeVoiceovers, line) || Holds(_pendingVoiceovers, line) ||
            Holds(_queuedVoiceovers, line) || Holds(_disabledVoiceovers, line)) return;
        line.Resource.Destroy();
    }

    private static void Drop(List<ManagedVoiceover> lines, ManagedVoiceover line)
    {
        for (var i = lines.Count - 1; i >= 0; i--)
            if (lines[i] == line) lines.RemoveAt(i);
    }

    private static bool Holds(List<ManagedVoiceover> lines, ManagedVoiceover line)
    {
        foreach (var held in lines)
            if (held == line) return true;
        return false;
    }
}
