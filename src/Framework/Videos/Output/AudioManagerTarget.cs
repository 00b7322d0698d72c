using Orvel.Audio;

namespace Orvel.Videos.Output.Audio;

/// <summary>Sounds a video on the audio manager's source for videos; on its own where there is no manager.</summary>
public sealed class AudioManagerTarget : AudioSourceTarget
{
    public override AudioSource? GetAudioSource() => AudioManager.IsInstanceNull ? base.GetAudioSource() : AudioManager.Instance!.VideoAudioSource;
}
