namespace Orvel.Audio.Voiceovers;

/// <summary>Plays a voice-over when an authored event calls it. Does nothing when there is no <see cref="VoiceoverManager"/> yet.</summary>
public sealed partial class VoiceoverBehaviour : Behaviour
{
    [Copied] public VoiceoverResource? Voiceover;

    public void Play()
    {
        if (!VoiceoverManager.IsInstanceNull && Voiceover.Exists()) VoiceoverManager.Instance.Play(Voiceover);
    }
}
