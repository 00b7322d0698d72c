namespace Orvel.Audio.Voiceovers;

/// <summary>Says a line when an authored event calls it; the manager must be there already.</summary>
public sealed partial class VoiceoverBehaviour : Behaviour
{
    [Copied] public VoiceoverResource? Voiceover;

    public void Play()
    {
        if (!VoiceoverManager.IsInstanceNull && Voiceover.Exists()) VoiceoverManager.Instance.Play(Voiceover);
    }
}
