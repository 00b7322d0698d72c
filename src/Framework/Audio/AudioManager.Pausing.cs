using Orvel.Pausing;

namespace Orvel.Audio;

// Pauses by kind. A second pause, or resume, of a kind changes nothing. Another window in front and the pause of the
// game silence kinds too, but their end brings back only what no caller has paused.
public sealed partial class AudioManager
{
    private static readonly (Kinds Kind, Action<AudioManager> Pause, Action<AudioManager> Resume)[] s_pauses =
    [
        (Kinds.Loops, static audio => audio.PauseAllLoopingSFX(), static audio => audio.ResumeAllLoopingSFX()),
        (Kinds.Music, static audio => audio.PauseMusic(), static audio => audio.PlayMusic()),
        (Kinds.SFX, static audio => audio.PauseSFX(), static audio => audio.ResumeSFX()),
        (Kinds.UIMusic, static audio => audio.PauseUIMusic(), static audio => audio.PlayUIMusic()),
        (Kinds.UISFX, static audio => audio.PauseUISFX(), static audio => audio.ResumeUISFX()),
        (Kinds.VOSFX, static audio => audio.PauseVOSFX(), static audio => audio.ResumeVOSFX()),
    ];

    private Kinds _pausedByCallers;
    private bool _isPausedUISFX;
    private bool _isHandlingApplicationPause;

    /// <summary>Raised with true when our window is in front again, after the sounds have heard of it.</summary>
    public event Action<bool>? ApplicationFocusChanged;

    /// <summary>Off, everything plays on while another window is in front.</summary>
    public bool ShouldHandleFocusChange { get; set; } = true;

    [Flags]
    private enum Kinds
    {
        Loops = 1,
        Music = 2,
        SFX = 4,
        UIMusic = 8,
        UISFX = 16,
        VOSFX = 32,
        OfGame = Loops | SFX | VOSFX,
        All = OfGame | Music | UIMusic | UISFX,
    }

    /// <summary>These two only note the state.</summary>
    public bool IsPausedSFX { get; set; }

    public bool IsPausedLoopingSFX { get; set; }

    /// <summary>Pauses the game's short sounds; new ones are refused until the resume.</summary>
    public void PauseSFX()
    {
        _pausedByCallers |= Kinds.SFX;
        if (IsPausedSFX) return;
        IsPausedSFX = true;
        foreach (var source in _sfxAudioSourceList) source.Pause();
    }

    public void ResumeSFX()
    {
        _pausedByCallers &= ~Kinds.SFX;
        if (!IsPausedSFX) return;
        IsPausedSFX = false;
        foreach (var source in _sfxAudioSourceList) source.Unpause();
    }

    public void PlaySFX() => ResumeSFX();

    public void PauseUISFX()
    {
        _pausedByCallers |= Kinds.UISFX;
        if (_isPausedUISFX) return;
        _isPausedUISFX = true;
        _uisfxAudioSource.Pause();
    }

    public void ResumeUISFX()
    {
        _pausedByCallers &= ~Kinds.UISFX;
        if (!_isPausedUISFX) return;
        _isPausedUISFX = false;
        _uisfxAudioSource.Unpause();
    }

    /// <summary>Pauses the spoken sound; new ones are refused until the resume.</summary>
    public void PauseVOSFX()
    {
        _pausedByCallers |= Kinds.VOSFX;
        if (IsVOSFXPaused) return;
        IsVOSFXPaused = true;
        _vosfxAudioSource.Pause();
    }

    public void ResumeVOSFX()
    {
        _pausedByCallers &= ~Kinds.VOSFX;
        if (!IsVOSFXPaused) return;
        IsVOSFXPaused = false;
        _vosfxAudioSource.Unpause();
    }

    public void PauseAllSFX(bool aIsPaused)
    {
        if (aIsPaused)
        {
            PauseSFX();
            PauseUISFX();
            PauseVOSFX();
        }
        else
        {
            ResumeSFX();
            ResumeVOSFX();
            ResumeUISFX();
        }
    }

    /// <summary>Pauses everything but the narrator and the sound of videos.</summary>
    public void PauseAll()
    {
        foreach (var (_, pause, _) in s_pauses) pause(this);
    }

    public void ResumeAll() => Resume(Kinds.All);

    /// <summary>The pause of the game leaves music and the sounds of widgets alone.</summary>
    internal void SilenceGame() => Silence(Kinds.OfGame);

    internal void EndSilenceOfGame() => Resume(Kinds.OfGame & ~_pausedByCallers);

    protected override void OnAppFocus(bool focused)
    {
        if (!IsRegistered) return;
        // What a lost focus has silenced comes back with it, also when its changes are ignored by then.
        if (focused) ResumeAfterFocusLoss();
        if (!ShouldHandleFocusChange) return;
        if (!focused && !PauseManager.Instance.IsPaused)
        {
            Silence(Kinds.All);
            _isHandlingApplicationPause = true;
        }

        Guard.Raise(ApplicationFocusChanged, focused);
    }

    private void ResumeAfterFocusLoss()
    {
        if (!_isHandlingApplicationPause) return;
        _isHandlingApplicationPause = false;
        Resume(Kinds.All & ~_pausedByCallers);
    }

    private void Silence(Kinds kinds)
    {
        var pausedByCallers = _pausedByCallers;
        foreach (var (kind, pause, _) in s_pauses)
            if (kinds.HasFlag(kind)) pause(this);
        _pausedByCallers = pausedByCallers;
    }

    private void Resume(Kinds kinds)
    {
        foreach (var (kind, _, resume) in s_pauses)
            if (kinds.HasFlag(kind)) resume(this);
    }
}
