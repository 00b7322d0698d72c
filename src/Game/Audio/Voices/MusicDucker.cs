using Orvel.Audio;
using Orvel.Audio.Voiceovers;

namespace Orvel.Racing.Audio;

/// <summary>Lets the music step back while the announcer speaks. It turns a group of its own, so fades and muting go on as they were.</summary>
internal sealed class MusicDucker
{
    private const float Decibels = -10f;

    // Seconds. The music stays down between the sentences of a line.
    private const float Down = 0.12f, Hold = 0.25f, Up = 0.6f;

    private readonly MixerGroup _music = new AudioMixer().AddGroup("Music");
    private float _depth;
    private float _held;

    public void Update()
    {
        if (AudioManager.IsInstanceNull || AudioManager.Instance is not { } audio) return;
        audio.MusicAudioSource1.Group = audio.MusicAudioSource2.Group = audio.UIMusicAudioSource.Group = _music;
        var isSpeaking = audio.IsVOEnabled && !VoiceoverManager.IsInstanceNull && VoiceoverManager.Instance.IsPlaying;
        _held = isSpeaking ? Hold : _held - Clock.UnscaledDelta;
        _depth = Numbers.Clamp01(_depth + Clock.UnscaledDelta / (_held > 0f ? Down : -Up));
        _music.Volume = MathF.Pow(10f, _depth * Decibels / 20f);
    }
}
