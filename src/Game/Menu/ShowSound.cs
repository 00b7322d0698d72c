using Orvel.Audio;
using Orvel.Flow;

namespace Orvel.Racing.Menu;

/// <summary>What is heard beside the track: engines that hum with their speed, and people who cheer when a car pulls ahead.</summary>
public sealed partial class ShowSound : Behaviour
{
    [Copied] public AudioClip? Engine;

    [Copied] public AudioClip? Boost;

    [Copied] public AudioClip?[] Cheers = [];

    /// <summary>Of an engine right before the camera, 0 to 1.</summary>
    [Copied] public float Volume = 0.55f;

    // Parts of the usual speed.
    private const float BoostFrom = 1.28f;
    private const float BoostUntil = 1.12f;
    private const float FadeTime = 0.4f;

    private readonly List<Hum> _hums = [];
    private LapShow? _show;
    private Camera? _camera;
    private View? _view;
    private float _loudness;

    protected override void OnFirstFrame()
    {
        _view = GetInParents<View>();
        _show = SceneObject.FindFirst<LapShow>();
        if (!_show.Exists()) return;
        _camera = _show.GetInChildren<Camera>();
        for (var i = 0; i < _show.Racers.Count; i++) _hums.Add(new Hum(Begin(), _show.ProgressOf(i), _show.CruiseSpeed));
    }

    protected override void OnFrame()
    {
        if (!_show.Exists() || !_camera.Exists() || Clock.Delta <= 0f) return;
        var isLeaving = _view is { State: ViewStateId.Closing };
        _loudness = Numbers.MoveTowards(_loudness, isLeaving ? 0f : Volume, Volume * Clock.Delta / FadeTime);
        var isMuted = AudioManager.Instance is { IsSFXMuted: true };
        for (var i = 0; i < _hums.Count; i++)
        {
            var hum = _hums[i];
            hum.Source.Mute = isMuted;
            hum.Follow(_show.ProgressOf(i), Vector3.Distance(_camera.Transform.Position, _show.Racers[i].Carrier.Transform.Position), _loudness);
            if (hum.IsBoosting == hum.Speed > _show.CruiseSpeed * (hum.IsBoosting ? BoostUntil : BoostFrom)) continue;
            hum.IsBoosting = !hum.IsBoosting;
            if (hum.IsBoosting) Cheer();
        }
    }

    private AudioSource Begin()
    {
        var source = SceneObject.Add<AudioSource>();
        (source.Clip, source.Loop, source.Volume) = (Engine, true, 0f);
        source.Play();
        return source;
    }

    private void Cheer()
    {
        AudioManager.Instance?.PlaySFX(Boost);
        if (Cheers.Length > 0) AudioManager.Instance?.PlaySFX(Cheers[Randoms.Effects.Range(0, Cheers.Length)], 0.35f);
    }

    private sealed class Hum(AudioSource source, float progress, float cruise)
    {
        // Seconds over which the speed is told.
        private const float Calm = 0.15f;

        private float _progress = progress;

        public AudioSource Source { get; } = source;

        /// <summary>In tiles a second.</summary>
        public float Speed { get; private set; }

        public bool IsBoosting { get; set; }

        public void Follow(float progress, float distance, float loudness)
        {
            Speed += ((progress - _progress) / Clock.Delta - Speed) * MathF.Min(1f, Clock.Delta / Calm);
            _progress = progress;
            Source.Pitch = 0.65f + 0.45f * Speed / cruise;
            Source.Volume = loudness / (1f + distance * distance * 0.12f);
        }
    }
}
