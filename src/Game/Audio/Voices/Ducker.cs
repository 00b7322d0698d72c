using Orvel.Audio;
using Orvel.Audio.Voiceovers;

namespace Orvel.Racing.Audio;

/// <summary>
/// Lets the music and all noise step back while the announcer speaks. It turns groups of its own, so fades and muting go on as they were.
/// </summary>
public sealed class Ducker
{
    private const float MusicDecibels = -12f, EffectsDecibels = -16f;

    // Seconds. The music stays down from one sentence of a line to the next; each ends with a breath of its own, so little is added to that.
    private const float Down = 0.05f, Hold = 0.1f, Up = 0.6f;

    private static readonly PerEngine<MixerGroup> s_effects = new(static () => new AudioMixer().AddGroup("Effects"));

    private readonly MixerGroup _music = new AudioMixer().AddGroup("Music");
    private float _depth;
    private float _held;

    /// <summary>The parent for groups that would drown the voice.</summary>
    public static MixerGroup Effects => s_effects.Value;

    internal void Update()
    {
        if (AudioManager.IsInstanceNull || AudioManager.Instance is not { } audio) return;
        audio.MusicAudioSource1.Group = audio.MusicAudioSource2.Group = audio.UIMusicAudioSource.Group = _music;
        // The manager's own sounds have no groups; a race gives those of its cars some below this one.
        foreach (var component in audio.SceneObject.Components)
            if (component is AudioSource source && source != audio.NarratorAudioSource) source.Group ??= Effects;
        var isSpeaking = audio.IsVOEnabled && !VoiceoverManager.IsInstanceNull && VoiceoverManager.Instance.IsPlaying;
        _held = isSpeaking ? Hold : _held - Clock.UnscaledDelta;
        _depth = Numbers.Clamp01(_depth + Clock.UnscaledDelta / (_held > 0f ? Down : -Up));
        _music.Volume = MathF.Pow(10f, _depth * MusicDecibels / 20f);
        Effects.Volume = MathF.Pow(10f, _depth * EffectsDecibels / 20f);
    }
}
