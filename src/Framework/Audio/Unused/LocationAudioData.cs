namespace Orvel.Audio;

/// <summary>The music and the ambient sound of one location.</summary>
public sealed partial class LocationAudioData : DataAsset
{
    [Copied] public AudioClip? GameMusicIntro;
    [Copied] public AudioClip? GameMusicLoop;

    /// <summary>0 to 1.</summary>
    [Copied] public float GameMusicVolume = 1f;

    [Copied] public AudioClip? AmbienceIntro;
    [Copied] public AudioClip? AmbienceLoop;
    [Copied] public AudioClip? AmbienceEnd;
}
