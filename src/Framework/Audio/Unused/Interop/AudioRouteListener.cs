namespace Orvel.Audio.Interop;

/// <summary>Receives the current audio route, such as speaker or headphones, from the platform.</summary>
public sealed class AudioRouteListener : Behaviour
{
    public const string SpeakerRoute = "Speaker";
    public const string HeadphonesRoute = "Headphones";
    public const string AirplayRoute = "Airplay";

    private static readonly PerEngine<AudioRouteListener?> s_instance = new(() => null);

    public delegate void OnAudioRouteChangedDelegate(string audioRoute);

    /// <summary>Called with the new route.</summary>
    public OnAudioRouteChangedDelegate? OnAudioRouteChanged;

    /// <summary>The listener, made at the first use.</summary>
    public static AudioRouteListener Instance => s_instance.Value.IfExists() ?? new SceneObject(nameof(AudioRouteListener)).Add<AudioRouteListener>();

    public static bool IsInstanceNull => !s_instance.Value.Exists();

    public string CurrentAudioRoute { get; private set; } = "Unknown";

    /// <summary>Called by the platform, which finds the object by its name.</summary>
    public void AudioRouteChangedCallback(string newAudioRoute)
    {
        if (newAudioRoute == CurrentAudioRoute) return;
        CurrentAudioRoute = newAudioRoute;
        OnAudioRouteChanged?.Invoke(newAudioRoute);
    }

    protected override void OnCreate()
    {
        if (!IsInstanceNull) return;
        s_instance.Value = this;
        SceneObject.KeepAcrossScenes();
    }

    protected override void OnDestroy()
    {
        if (s_instance.Value == this) s_instance.Value = null;
    }
}
