namespace Orvel.Engine;

/// <summary>
/// An authored movement: curves that write the places and fields of parts, and events. Players and animators share it.
/// Parts are named from the animated object on: "" for itself, "Arm/Hand" or just "Hand" for what is below it.
/// </summary>
public sealed partial class AnimationClip : EngineObject
{
    private readonly List<ClipTrack> _tracks = [];
    private readonly List<ClipEvent> _events = [];

    /// <summary>Makes an empty clip. It lasts until its last key or event, or as long as it is told.</summary>
    public AnimationClip(string name, float length = 0f, WrapMode wrap = WrapMode.Once)
    {
        Name = name;
        Wrap = wrap;
        Length = length;
    }

    /// <summary>Seconds from start to end.</summary>
    public float Length { get; private set; }

    public WrapMode Wrap { get; set; }

    /// <summary>In the order of their times.</summary>
    public ListView<ClipEvent> Events => new(_events);

    internal List<ClipTrack> Tracks => _tracks;

    /// <summary>Goes up when tracks or events are added, so that players look again.</summary>
    internal int Version { get; private set; }

    public bool HasEvent(string name) => _events.Exists(one => one.Name == name);

    /// <summary>Calls the nearest component of a kind, on the animated object or above it. The name is for code that looks for the event.</summary>
    public AnimationClip Event<T>(float time, Action<T> call, string name = "") where T : class =>
        Event<T>(time, (target, _) => call(target), name);

    /// <summary>The same for a method that wants the event.</summary>
    public AnimationClip Event<T>(float time, Action<T, ClipEvent> call, string name = "") where T : class
    {
        Add(new ClipEvent(time, name, (animated, raised) =>
        {
            if (animated.GetInParents<T>(true) is { } target) call(target, raised);
        }));
        return this;
    }

    private void Add(ClipEvent added)
    {
        var at = _events.Count;
        while (at > 0 && _events[at - 1].Time > added.Time) at--;
        _events.Insert(at, added);
        Grow(added.Time);
    }

    private AnimationClip Add(string part, ReadOnlySpan<ClipKey> keys, Func<SceneObject, AnimatedValue?> find, bool isStepped = false)
    {
        if (keys.Length == 0) throw new ArgumentException($"A curve of clip \"{Name}\" for \"{part}\" has no keys.", nameof(keys));
        var track = new ClipTrack(part, new ClipCurve(keys, isStepped), find);
        _tracks.Add(track);
        Grow(track.Curve.EndTime);
        return this;
    }

    private void Grow(float time)
    {
        Length = MathF.Max(Length, time);
        Version++;
    }
}
