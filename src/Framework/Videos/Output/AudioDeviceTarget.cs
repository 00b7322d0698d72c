namespace Orvel.Videos.Output.Audio;

/// <summary>Lets the player itself sound the video's track.</summary>
public sealed class AudioDeviceTarget : AudioTarget
{
    public override VideoAudioRouting OutputMode => VideoAudioRouting.Direct;
}
