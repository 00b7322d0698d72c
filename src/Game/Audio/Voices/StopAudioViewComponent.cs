using Orvel.Audio;
using Orvel.Flow;

namespace Orvel.Racing.Audio;

/// <summary>Silences the game while its view is open.</summary>
public sealed partial class StopAudioViewComponent : ViewComponent
{
    public override void OnViewLoaded(Dictionary<string, object?>? parameters)
    {
        base.OnViewLoaded(parameters);
        OrvelRacingVOController.StopAllVoiceOvers();
        OrvelRacingVOController.PauseVOs();
        AudioManager.Instance?.PauseAll();
    }

    public override void StartClosingSequence()
    {
        base.StartClosingSequence();
        OrvelRacingVOController.ResumeVOs();
        AudioManager.Instance?.ResumeAll();
    }
}
