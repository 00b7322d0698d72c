namespace Orvel.Racing.Core;

/// <summary>Leaves the first race, which has no pause.</summary>
public sealed class RaceFtuxAction : GameSceneBackButtonAction
{
    public override bool CanTriggerAction() => IsRacing && !Lessons.FirstRaceFTUXComplete;

    public override void TriggerAction()
    {
        // "Last lap!" may be waiting for a remark to end.
        OrvelRacingVOController.StopAllVoiceOvers();
        CloseScene();
    }
}
