using System.Globalization;

namespace Orvel.Videos.Assets;

/// <summary>What is known of one audio track of a video.</summary>
[Record]
public sealed partial class VideoAudioTrackData
{
    public string Name = "";
    public bool IsEnabled = true;
    public bool IsMuted;

    /// <summary>0 to 1.</summary>
    public float Volume = 1f;

    /// <summary>The code of three letters.</summary>
    public string Language = "";

    public uint SampleRate;
    public ushort ChannelCount;

    public override string ToString() => string.Create(
        CultureInfo.InvariantCulture,
        $"{nameof(VideoAudioTrackData)} (ChannelCount=\"{ChannelCount}\", IsEnabled=\"{IsEnabled}\", IsMuted=\"{IsMuted}\", " +
        $"Language=\"{Language}\", Name=\"{Name}\", SampleRate=\"{SampleRate}\", Volume=\"{Volume}\")");
}
