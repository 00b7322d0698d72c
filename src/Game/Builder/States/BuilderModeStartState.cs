namespace Orvel.Racing.Builder;

/// <summary>Sets the stage up for building, and hands over to <see cref="BuilderModePlayState"/> at once.</summary>
public sealed partial class BuilderModeStartState : BuilderModeState
{
    public override void StartState()
    {
        base.StartState();
        UIManager.Instance.ProcessGameStateChanged(GameStateManager.eGameState.BUILDER_MODE);
        Builder.BuilderModeUIManager.HideDefaultUI(true);
        Elements.VehicleManager.ProcessGameStateChanged(GameStateManager.eGameState.BUILDER_MODE);
        Builder.SetState(eBuilderModeStateID.PLAY.Value);
        Elements.VFXHandler.SetToBuilderMode();
        Elements.GameStateManager.UpdateRaceValidation(true);
        Builder.m_BuilderModeIntroSequenceManager.StartIntroSequence(false);
        Builder.StartBuilderModeTelemetryTracking();
        BuilderModeAudioEvents.TriggerEvent(BuilderModeAudioEvents.eEventType.START_CROWD_CHEER);
    }
}
