using Orvel.Pausing;

namespace Orvel.Audio;

/// <summary>Pauses the sounds of the game with it; music and the sounds of widgets go on.</summary>
public sealed partial class AudioManagerPauseHandler : PausableBehaviour
{
    private AudioManager? _audioManager;

    protected override void OnCreate() => _audioManager = Get<AudioManager>();

    protected override void OnPaused() => _audioManager.IfExists()?.SilenceGame();

    protected override void OnResumed() => _audioManager.IfExists()?.EndSilenceOfGame();
}
