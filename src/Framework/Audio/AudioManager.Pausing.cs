using Orvel.Pausing;

namespace Orvel.Audio;

// Pauses by kind. A second pause, or resume, of a kind changes nothing.
public sealed partial class AudioManager
{
    private bool _isPausedUISFX;
    private bool _isHandlingApplicationPause;

    /// <summary>Raised with true when our window is in front again, after the sounds have heard of it.</summary>
    public event Action<bool>? ApplicationFocusChanged;

    /// <summary>Off, everything plays on while another window is in front.</summary>
    public bool ShouldHandleFocusChange { get; set; } = true;

    /// <summary>True from <see cref="PauseAll"/> to <see cref="ResumeAll"/>.</summary>
    internal bool IsAllPaused { get; private set; }

    /// <summary>These two only note the state.</summary>
    public bool IsPausedSFX { get; set; }

    public bool IsPausedLoopingSFX { get; set; }

    /// <summary>Pauses the game's short sounds; new ones are refused until the resume.</summary>
    public void PauseSFX()
    {
        if (IsPausedSFX) return;
        IsPausedSFX = true;
        foreach (var source in _sfxAudioSourceList) source.Pause();
    }

    public void ResumeSFX()
    {
        if (!IsPausedSFX) return;
        IsPausedSFX = false;
        foreach (var source in _sfxAudioSourceList) source.Unpause();
    }

    public void PlaySFX() => ResumeSFX();

    public void PauseUISFX()
    {
        if (_isPausedUISFX) return;
        _isPausedUISFX = true;
        _uisfxAudioSource.Pause();
    }

    public void ResumeUISFX()
    {
        if (!_isPausedUISFX) return;
        _isPausedUISFX = false;
        _uisfxAudioSource.Unpause();
    }

    /// <summary>Pauses the spoken sound; new ones are refused until the resume.</summary>
    public void PauseVOSFX()
    {
        if (IsVOSFXPaused) return;
        IsVOSFXPaused = true;
        _vosfxAudioSource.Pause();
    }

    public void ResumeVOSFX()
    {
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
        // From now on the pause is the caller's, and the focus coming back doesn't end it.
        (IsAllPaused, _isHandlingApplicationPause) = (true, false);
        PauseAllLoopingSFX();
        PauseMusic();
        PauseSFX();
        PauseUIMusic();
        PauseUISFX();
        PauseVOSFX();
    }

    public void ResumeAll()
    {
        IsAllPaused = false;
        ResumeAllLoopingSFX();
        PlayMusic();
        ResumeSFX();
        PlayUIMusic();
        ResumeUISFX();
        ResumeVOSFX();
    }

    protected override void OnAppFocus(bool focused)
    {
        if (!ShouldHandleFocusChange || !IsRegistered) return;
        if (focused) ResumeAfterFocusLoss();
        else if (!PauseManager.Instance.IsPaused && !IsAllPaused)
        {
            PauseAll();
            _isHandlingApplicationPause = true;
        }

        Guard.Raise(ApplicationFocusChanged, focused);
    }

    private void ResumeAfterFocusLoss()
    {
        if (!_isHandlingApplicationPause) return;
        _isHandlingApplicationPause = false;
        ResumeAll();
    }
}
