using Orvel.Audio;

namespace Orvel.Racing.Audio;

/// <summary>
/// Plays a tune that is made of equal parts. A race or a visit ends long before the tune, so each begins with another part than the last one.
/// </summary>
public static class LongTune
{
    // The part with which each tune has begun.
    private static readonly PerEngine<Dictionary<string, int>> s_begun = new(static () => []);

    public static AudioClip? Find(string name) => Resources.Load<AudioClip>(AudioManager.DefaultMusicPath + name);

    /// <param name="name">The tune.</param>
    /// <param name="fades">It takes the place of other music slowly; otherwise its first beat is heard now.</param>
    /// <param name="parts">So many has the tune.</param>
    public static void Play(string name, bool fades, int parts = 3)
    {
        if (Find(name) is not { } tune || AudioManager.Instance is not { } audio) return;
        audio.SetMusicAsLooping(true);
        var begun = s_begun.Value;
        if (!audio.KeepsMusic(tune))
        {
            begun[name] = begun.TryGetValue(name, out var last)
                ? (last + Randoms.Effects.Range(1, parts)) % parts
                : Randoms.Effects.Range(0, parts);
        }

        audio.PlayMusic(tune, fades, audio.MusicVolume, false, tune.Samples / parts * begun.GetValueOrDefault(name));
    }
}
