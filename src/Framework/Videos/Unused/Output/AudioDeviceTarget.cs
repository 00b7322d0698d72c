namespace Orvel.Videos.Output.Audio;

/// <summary>Lets the video player itself play the sound.</summary>
public sealed class AudioDeviceTarget : AudioTarget
{
    public override VideoAudioRouting OutputMode => VideoAudioRouting.Direct;
}
