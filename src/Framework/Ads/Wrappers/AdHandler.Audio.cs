using Orvel.Audio;
using Orvel.Audio.Voiceovers;

namespace Orvel.Advertising;

// The game's sound while an advertisement is shown.
public partial class AdHandler
{
    private bool _mMusicPausedByAd;
    private bool _mSfxPausedByAd;
    private bool _mVoPausedByAd;

    /// <summary>An interstitial is silent, and pauses only the voice.</summary>
    protected void PauseAudio()
    {
        if (AdType != AdConfig.AdType.Interstitial && AudioManager.Instance is { } audio)
        {
            if (_mMusicPausedByAd = !audio.IsMusicMuted)
            {
                audio.PauseUIMusic();
                audio.PauseMusic();
            }

            if (_mSfxPausedByAd = !audio.IsSFXMuted)
            {
                audio.PauseVOSFX();
                audio.PauseAllLoopingSFX();
            }
        }

        if (VoiceoverManager.IsInstanceNull || VoiceoverManager.Instance.IsPaused) return;
        VoiceoverManager.Instance.Pause();
        _mVoPausedByAd = true;
    }

    /// <summary>Resumes what this handler has paused.</summary>
    protected void UnPauseAudio()
    {
        if (_mMusicPausedByAd)
        {
            AudioManager.Instance?.PlayMusic();
            AudioManager.Instance?.PlayUIMusic();
        }

        if (_mSfxPausedByAd)
        {
            AudioManager.Instance?.ResumeVOSFX();
            AudioManager.Instance?.ResumeAllLoopingSFX();
        }

        if (_mVoPausedByAd && !VoiceoverManager.IsInstanceNull) VoiceoverManager.Instance.Resume();
        _mMusicPausedByAd = _mSfxPausedByAd = _mVoPausedByAd = false;
    }
}
