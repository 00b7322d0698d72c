using Orvel.Audio;
using Orvel.Audio.Voiceovers;
using Orvel.Core;
using Orvel.Localization;
using Orvel.Patterns.Singleton;

namespace Orvel.Racing.Audio;

/// <summary>The announcer's door: every line of the game is asked for here, by its name under "Voiceovers/".</summary>
public sealed partial class OrvelRacingVOController : SingletonComponent<OrvelRacingVOController>
{
    public const string VO_Path = "Voiceovers/";

    private static readonly PerEngine<State> s_state = new(() => new State());

    private readonly Ducker _ducker = new();

    /// <summary>The name of the line that was asked for last.</summary>
    public static string CurrentVoiceOver => s_state.Value.m_CurrentVoiceoverName;

    /// <summary>True while <see cref="StopAllVoiceOvers"/> runs, so that callbacks can tell a stop from an end.</summary>
    public static ref bool StopAllVoiceOversTriggered => ref s_state.Value.m_StopAllVoiceOversTriggered;

    /// <summary>Kept for the builder, which doesn't praise every decoration.</summary>
    public static ref float TimeSinceLastDecorationReaction => ref s_state.Value.m_TimeSinceLastDecorationReaction;

    /// <summary>On, a line is looked up only once until <see cref="UnloadAllVOResources"/>.</summary>
    public static ref bool s_ShouldCacheLoadedVoiceoverResources => ref s_state.Value.m_ShouldCache;

    private static VoiceoverManager Manager => VoiceoverManager.Instance;

    /// <summary>
    /// Says a line unless its cool-down runs. Whoever waits for the end of a line that doesn't exist hears of it in the next frame.
    /// </summary>
    public static void PlayVoiceOver(
        string? name, Action<VoiceoverResource>? onEnd = null, float timerDelay = 0.5f, string? timerName = "",
        Action<VoiceoverResource>? onInterrupt = null, bool forceVOSequenceOnEndAction = false)
    {
        if (GetVOResource(name) is { } resource) PlayVoiceOver(resource, onEnd, timerDelay, timerName, onInterrupt, forceVOSequenceOnEndAction);
        else if (onEnd is not null) PassOver(name, onEnd);
    }

    /// <summary>
    /// Says a line unless its cool-down runs. A sequence tells its end after its last line; with the flag after each line, also when it is cut short.
    /// </summary>
    public static void PlayVoiceOver(
        VoiceoverResource resource, Action<VoiceoverResource>? onEnd = null, float timerDelay = 0.5f, string? timerName = "",
        Action<VoiceoverResource>? onInterrupt = null, bool forceVOSequenceOnEndAction = false)
    {
        if (CoreServices.Get<ILocalizationService>()?.Locale is not { } locale) return;
        if (timerDelay > 0f && !Instance.CoolDowns.TryStart(string.IsNullOrEmpty(timerName) ? resource.Name : timerName, timerDelay)) return;
        s_state.Value.m_CurrentVoiceoverName = resource.Name;
        var listener = onEnd is null ? null : new VoiceOverEnd(onEnd, forceVOSequenceOnEndAction);
        Manager.Play(resource, listener is null ? null : listener.OnLineStarted,
            listener is null ? null : listener.OnEnded, onInterrupt: onInterrupt, localeOverride: locale.ID);
    }

    /// <summary>Says any line of one of the sets in <see cref="VODataBase.RANDOM_VO_SEQUENCES"/>.</summary>
    public static void PlayRandomSequence(string key)
    {
        if (VODataBase.RANDOM_VO_SEQUENCES.TryGetValue(key, out var set)) PlayVoiceOver(set.GetRandomVOSequence());
    }

    /// <summary>Says any member of a random voice-over, and answers which.</summary>
    public static VoiceoverResource? PlayCustomRandomVoiceover(string? name)
    {
        if (GetVOResource(name) is not RandomVoiceover { Voiceovers.Count: > 0 } random) return null;
        if (random.Voiceovers[Randoms.Effects.Range(0, random.Voiceovers.Count)] is not { } member) return null;
        s_state.Value.m_CurrentVoiceoverName = member.Name;
        Manager.Play(member);
        return member;
    }

    /// <summary>Lets a line wait for its turn this one time.</summary>
    public static void PlayVoiceOverQueuedOnce(string? name)
    {
        if (GetVOResource(name) is not { } resource) return;
        resource.IsQueueable = true;
        Manager.Play(resource, onEnd: _ => resource.IsQueueable = false);
    }

    /// <summary>Says a line over whatever else is said.</summary>
    public static void PlayVOAsSFX(string? name)
    {
        if (AudioManager.Instance is { IsVOEnabled: true } audio && GetVOResource(name)?.AudioClip is { } clip) audio.PlaySFX(clip);
    }

    /// <summary>Seconds of a line, or of all lines of a sequence; 0 for what can't be heard.</summary>
    public static float GetClipLength(string? name)
    {
        var resource = GetVOResource(name);
        if (resource?.AudioClip is not { } clip) return 0f;
        if (resource is not VoiceoverSequence sequence) return clip.Length;
        var length = 0f;
        foreach (var line in sequence.Voiceovers) length += line?.PlaybackDuration ?? 0f;
        return length;
    }

    public static bool WillVOPlay(string? name) => Manager.IsEnabled && GetVOResource(name)?.AudioClip is not null;

    public static void CancelVO(string? name)
    {
        if (GetVOResource(name) is { } resource) Manager.Stop(resource);
    }

    public static void StopCurrentVoiceOver() => Manager.StopCurrent();

    public static void StopAllVoiceOvers()
    {
        StopAllVoiceOversTriggered = true;
        Manager.Stop();
        StopAllVoiceOversTriggered = false;
    }

    public static void PauseVOs() => Manager.Pause();

    public static void ResumeVOs() => Manager.Resume();

    public static bool IsPlaying() => Manager.IsPlaying;

    /// <summary>True while an instruction is spoken, which banter must not cut.</summary>
    public static bool IsFtuxVoiceOverPlaying() =>
        !VoiceoverManager.IsInstanceNull && Manager.IsPlaying &&
        (CurrentVoiceOver.Contains("FTUX") || CurrentVoiceOver.Contains("INFO") || CurrentVoiceOver.Contains("INTRO"));

    public static void ClearCallbacks(string? name)
    {
        if (!VoiceoverManager.IsInstanceNull && GetVOResource(name) is { } resource) Manager.ClearCallbacks(resource);
    }

    public static void UnloadAllVOResources()
    {
        s_state.Value.m_VoiceOverResources.Clear();
        if (!VoiceoverManager.IsInstanceNull) Manager.UnloadAllVoiceovers(true);
    }

    public static bool IsTimerReady(string timerName) => IsInstanceNull || Instance.CoolDowns.IsReady(timerName);

    public static VoiceoverResource? GetVOResource(string? name)
    {
        if (string.IsNullOrEmpty(name)) return null;
        if (s_state.Value.m_VoiceOverResources.TryGetValue(name, out var cached)) return cached;
        var resource = Resources.Load<VoiceoverResource>(VO_Path + name);
        if (s_ShouldCacheLoadedVoiceoverResources && resource is not null) s_state.Value.m_VoiceOverResources.Add(name, resource);
        return resource;
    }

    private VoiceOverCoolDowns CoolDowns { get; } = new();

    protected override void OnFrame()
    {
        CoolDowns.UpdateVOTimers();
        _ducker.Update();
    }

    // The manager reports a line without a clip as ended, so a silent stand-in, which interrupts nobody, lets tutorials and popups go on.
    private static void PassOver(string? name, Action<VoiceoverResource> onEnd) =>
        Manager.Play(new Voiceover { Name = name ?? "", Priority = VoiceoverInterruptPriority.VeryLow }, onEnd: onEnd);

    private sealed class State
    {
        public readonly Dictionary<string, VoiceoverResource> m_VoiceOverResources = [];
        public bool m_ShouldCache;
        public string m_CurrentVoiceoverName = "";
        public bool m_StopAllVoiceOversTriggered;
        public float m_TimeSinceLastDecorationReaction;
    }
}
