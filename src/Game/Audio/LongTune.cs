using Orvel.Audio;

namespace Orvel.Racing.Audio;

/// <summary>Plays a tune that is made of equal parts. A race or a visit ends long before the tune, so each begins with any of the parts.</summary>
public static class LongTune
{
    private const int Parts = 3;

    public static AudioClip? Find(string name) => Resources.Load<AudioClip>(AudioManager.DefaultMusicPath + name);

    /// <param name="name">The tune.</param>
    /// <param name="fades">It takes the place of other music slowly; otherwise its first beat is heard now.</param>
    public static void Play(string name, bool fades)
    {
        if (Find(name) is not { } tune || AudioManager.Instance is not { } audio) return;
        audio.SetMusicAsLooping(true);
        audio.PlayMusic(tune, fades, audio.MusicVolume, false, tune.Samples / Parts * Randoms.Effects.Range(0, Parts));
    }
}
