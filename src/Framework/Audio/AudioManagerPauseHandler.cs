using Orvel.Pausing;

namespace Orvel.Audio;

/// <summary>Pauses the sounds of the game with it; music and the sounds of widgets go on.</summary>
public sealed partial class AudioManagerPauseHandler : PausableBehaviour
{
    private AudioManager? _audioManager;

    protected override void OnCreate() => _audioManager = Get<AudioManager>();

    protected override void OnPaused()
    {
        if (!_audioManager.Exists()) return;
        _audioManager.PauseSFX();
        _audioManager.PauseAllLoopingSFX();
        _audioManager.PauseVOSFX();
    }

    protected override void OnResumed()
    {
        if (!_audioManager.Exists() || _audioManager.IsAllPaused) return;
        _audioManager.ResumeSFX();
        _audioManager.ResumeAllLoopingSFX();
        _audioManager.ResumeVOSFX();
    }
}
