using Orvel.Audio;
using Orvel.Settings;
using static Orvel.Racing.Audio.StadiumAudioEvents;

namespace Orvel.Racing.Audio;

/// <summary>The crowd, and the things that move beside the track.</summary>
public sealed class StadiumSFXPlayer
{
    public static class InitializationParameters
    {
        public const string RACING_CAMERAS = "RacingCameras";
        public const string DISTANCE_ATTENUATION_CURVE = "DistanceAttenuationCurve";
        public const string DIRECTION_ATTENUATION_CURVE = "DirectionAttenuationCurve";
        public const string GET_AUDIO_SOURCE_FUNCTION = "GetAudioSourceFunction";
        public const string AUDIO_MIXER = "AudioMixer";
    }

    public const string LOOPING_STADIUM_CHEER_SFX = "Looping_Stadium_Cheer_SFX";

    private readonly SoundBag _cheers = new("OVX_Race_ReactionCheer", 5);
    private readonly SoundBag _ohs = new("OVX_Race_ReactionOh", 2);
    private readonly Dictionary<string, SoundBag> _variants = [];
    private readonly List<AmbientLoopingSFX> _ambients = [];
    private List<Camera> _cameras = [];
    private KeyCurve _byDistance = null!;
    private KeyCurve _byDirection = null!;
    private MixerGroup? _channel;
    private Func<AudioSource?>? _getAudioSource;
    private bool _isMuted;

    public void Initialize(Dictionary<string, object?>? parameters)
    {
        _cameras = parameters.Find<List<Camera>>(InitializationParameters.RACING_CAMERAS) ?? [];
        _byDistance = parameters.Find<KeyCurve>(InitializationParameters.DISTANCE_ATTENUATION_CURVE) ?? new((0f, 1f));
        _byDirection = parameters.Find<KeyCurve>(InitializationParameters.DIRECTION_ATTENUATION_CURVE) ?? new((0f, 1f));
        _getAudioSource = parameters.Find<Func<AudioSource?>>(InitializationParameters.GET_AUDIO_SOURCE_FUNCTION);
        _channel = parameters.Find<AudioMixer>(InitializationParameters.AUDIO_MIXER)?.FindGroup(RacingMixerNames.Channels.SFX_DEFAULT);
        _isMuted = !UserPreferences.SoundEffectsEnabled;
        GameEventDispatcher.AddEventHandler<StadiumAudioEvents>(OnEventReceived);
    }

    public void UpdateStadiumSFXPlayer(float deltaTime)
    {
        foreach (var ambient in _ambients) ambient.UpdateSFX();
    }

    public void OnRaceRestarted()
    {
        foreach (var ambient in _ambients) ambient.CleanUp();
        _ambients.Clear();
    }

    public void CleanUp()
    {
        OnRaceRestarted();
        AudioManager.Instance?.StopLoopingSFX(LOOPING_STADIUM_CHEER_SFX, true);
        (_getAudioSource, _channel, _cameras) = (null, null, []);
        GameEventDispatcher.RemoveEventHandler<StadiumAudioEvents>(OnEventReceived);
    }

    private void OnEventReceived(StadiumAudioEvents sound)
    {
        if (_isMuted || AudioManager.Instance is not { } audio) return;
        switch (sound.EventType)
        {
            case eEventType.REACTION_CHEER or eEventType.REACTION_OH or eEventType.STADIUM_CHEER:
                if (sound.PlayerData is not { IsHuman: false }) TryPlayCrowdSFX(audio, sound.EventType);
                break;
            case eEventType.START_LOOPING_STADIUM_CHEER:
                audio.PlayLoopingSFX(LOOPING_STADIUM_CHEER_SFX, "OVX_Payoff_StadiumCheer_START", "OVX_Payoff_StadiumCheer_LOOP", "OVX_Payoff_StadiumCheer_END");
                CustomAudioManager.Instance.SetLoopingSFXChannel(LOOPING_STADIUM_CHEER_SFX, _channel);
                break;
            case eEventType.STOP_LOOPING_STADIUM_CHEER:
                audio.StopLoopingSFX(LOOPING_STADIUM_CHEER_SFX, true);
                break;
            case eEventType.RACE_START_ELEVATORS:
                audio.PlaySFX("OVX_Race_CarTrapDoor");
                break;
            case eEventType.RACE_START_POWER_UP:
                audio.PlaySFX("OVX_Race_TrackPowerUp");
                break;
            default:
                if (sound.EventSender.Exists()) SwitchAmbient(sound.EventType, sound.EventSender.Transform);
                break;
        }
    }

    private void SwitchAmbient(eEventType type, Transform source)
    {
        for (var i = 0; i < StadiumSounds.Ambients.Count; i++)
        {
            var kind = StadiumSounds.Ambients[i];
            if (kind.Start == type) StartAmbientSFX(kind, source);
            else if (kind.Stop == type && Find(kind.Tag) is { } ambient && ambient.StopSFX(source)) _ambients.Remove(ambient);
        }
    }

    private void StartAmbientSFX(StadiumSounds.Ambient kind, Transform source)
    {
        if (Find(kind.Tag) is { } ambient) ambient.AddSourceTransform(source);
        else _ambients.Add(new AmbientLoopingSFX(kind.Tag, kind.Begin, BodyOf(kind), kind.End, source, _cameras, _byDistance, _byDirection, _channel));
    }

    private string BodyOf(StadiumSounds.Ambient kind)
    {
        if (kind.Variants == 0) return kind.Body;
        if (!_variants.TryGetValue(kind.Tag, out var bag)) _variants.Add(kind.Tag, bag = new SoundBag(kind.Body, kind.Variants));
        return bag.Draw();
    }

    private AmbientLoopingSFX? Find(string tag)
    {
        foreach (var ambient in _ambients)
            if (ambient.Tag == tag) return ambient;
        return null;
    }

    private void TryPlayCrowdSFX(AudioManager audio, eEventType type)
    {
        var name = type == eEventType.STADIUM_CHEER ? "OVX_Race_StadiumCheer" : (type == eEventType.REACTION_OH ? _ohs : _cheers).Draw();
        if (audio.FindSFX(name) is not { } clip || _getAudioSource?.Invoke() is not { } source) return;
        (source.Clip, source.Group) = (clip, _channel);
        source.Play();
    }
}
