using Orvel.Audio;

namespace Orvel.Racing.Audio;

/// <summary>Plays a tune that is made of equal parts. A race or a visit ends long before the tune, so each begins with any of the parts.</summary>
public static class LongTune
{
    public static AudioClip? Find(string name) => Resources.Load<AudioClip>(AudioManager.DefaultMusicPath + name);

    /// <param name="name">The tune.</param>
    /// <param name="fades">It takes the place of other music slowly; otherwise its first beat is heard now.</param>
    /// <param name="parts">So many has the tune.</param>
    public static void Play(string name, bool fades, int parts = 3)
    {
        if (Find(name) is not { } tune || AudioManager.Instance is not { } audio) return;
        audio.SetMusicAsLooping(true);
        audio.PlayMusic(tune, fades, audio.MusicVolume, false, tune.Samples / parts * Randoms.Effects.Range(0, parts));
    }
}
