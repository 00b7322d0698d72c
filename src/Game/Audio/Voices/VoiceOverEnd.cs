using Orvel.Audio.Voiceovers;

namespace Orvel.Racing.Audio;

/// <summary>Decides which ends of a voice-over its caller hears of.</summary>
internal sealed class VoiceOverEnd(Action<VoiceoverResource> onEnd, bool tellsEachLine)
{
    // The manager tells only the end of a whole sequence, but the start of each line.
    public void OnLineStarted(VoiceoverResource resource)
    {
        if (tellsEachLine && resource is VoiceoverSequence { IsCurrentFirst: false }) onEnd(resource);
    }

    public void OnEnded(VoiceoverResource resource)
    {
        if (tellsEachLine || resource is not VoiceoverSequence { IsCurrentLast: false }) onEnd(resource);
    }
}
