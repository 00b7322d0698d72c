namespace Orvel.Engine;

/// <summary>Something that a clip calls at one of its times.</summary>
public sealed class ClipEvent
{
    private readonly Action<SceneObject, ClipEvent> _call;

    internal ClipEvent(float time, string name, Action<SceneObject, ClipEvent> call)
    {
        Time = time;
        Name = name;
        _call = call;
    }

    /// <summary>Seconds from the clip's start.</summary>
    public float Time { get; }

    /// <summary>By which code can find the event; may be empty.</summary>
    public string Name { get; }

    internal void Raise(SceneObject animated)
    {
        if (!animated.Exists()) return;
        try
        {
            _call(animated, this);
        }
        catch (Exception failure)
        {
            Log.Exception(failure, animated);
        }
    }
}
