using Orvel.Platforms.Android;

namespace Orvel.Racing.Core;

/// <summary>What Escape does in the game's scene: the first of these that can act.</summary>
public sealed class GameSceneBackButtonService : AndroidBackButtonService
{
    protected override void PopulateActions() => m_Actions.AddRange(
        new GameSceneRaceModeSelectionAction(),
        new DisconnectedTrackPopupAction(),
        new BuilderModeExitPopupAction(),
        new MapNamePayoffAction(),
        new RaceFtuxAction(),
        new RaceOpenMenuAction(),
        new PauseMenuCloseConfirmationAction(),
        new PauseMenuRestartAction(),
        new RaceModeGoHomeAction(),
        new BuilderModePlayStateAction());
}
