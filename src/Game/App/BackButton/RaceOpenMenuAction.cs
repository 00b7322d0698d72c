namespace Orvel.Racing.Core;

/// <summary>Pauses a running race. Before it runs, the press is swallowed.</summary>
public sealed class RaceOpenMenuAction : GameSceneBackButtonAction
{
    public override bool CanTriggerAction() =>
        Lessons.FirstRaceFTUXComplete && Race?.CurrentState is RacingModePlayState or RacingModeIntroState or RacingModeCountdownState;

    public override void TriggerAction() => (Race?.CurrentState as RacingModePlayState)?.TriggerPause();
}
