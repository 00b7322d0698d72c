using Orvel.Audio;

namespace Orvel.Racing.Audio;

/// <summary>One loop for all things of a kind, as loud as the best heard of them.</summary>
public sealed class AmbientLoopingSFX
{
    private readonly List<Transform> _sources = [];
    private readonly List<Camera> _cameras;
    private readonly KeyCurve _byDistance;
    private readonly KeyCurve _byDirection;

    public AmbientLoopingSFX(
        string tag, string? start, string loop, string? end, Transform source, List<Camera> cameras, KeyCurve distanceAttenuation, KeyCurve directionAttenuation, MixerGroup? channel)
    {
        (Tag, _cameras, _byDistance, _byDirection) = (tag, cameras, distanceAttenuation, directionAttenuation);
        _sources.Add(source);
        AudioManager.Instance?.PlayLoopingSFX(tag, start, loop, end);
        CustomAudioManager.Instance.SetLoopingSFXChannel(tag, channel);
        UpdateSFX();
    }

    public string Tag { get; }

    public void AddSourceTransform(Transform source)
    {
        if (!_sources.Contains(source)) _sources.Add(source);
    }

    /// <summary>True when that was the last source, and the loop has ended.</summary>
    public bool StopSFX(Transform source)
    {
        _sources.Remove(source);
        if (_sources.Count == 0) CleanUp();
        return _sources.Count == 0;
    }

    public void UpdateSFX()
    {
        var volume = 0f;
        foreach (var camera in _cameras)
            foreach (var source in _sources)
                if (camera.Exists() && source.Exists()) volume = MathF.Max(volume, VolumeOf(source.Position - camera.Transform.Position, camera));
        CustomAudioManager.Instance.ChangeLoopingSFXVolume(Tag, volume);
    }

    public void CleanUp()
    {
        AudioManager.Instance?.StopLoopingSFX(Tag, false);
        _sources.Clear();
    }

    private float VolumeOf(Vector3 offset, Camera camera)
    {
        var up = camera.Transform.Up;
        var angle = Vectors.Angle(offset - up * Vector3.Dot(offset, up), camera.Transform.Forward);
        return _byDistance.Evaluate(offset.Length()) * _byDirection.Evaluate(Numbers.InverseLerp(camera.FieldOfView / 2f, 180f, angle));
    }
}
