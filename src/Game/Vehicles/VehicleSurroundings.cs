namespace Orvel.Racing.Vehicles;

/// <summary>A vehicle's short ways to the race around it. Each does nothing where there is no race.</summary>
public static class VehicleSurroundings
{
    extension(VehicleComponent vehicle)
    {
        public RacingModeContext? Race() => vehicle.StageElementsAccessor?.GameStateManager.IfExists()?.RacingModeContext.IfExists();

        public bool IsRaceIn(eRacingModeStateID state) => vehicle.Race()?.CurrentState?.StateID == state.Value;

        public RacingModeCameraController? RaceCamera() => vehicle.Race()?.GetRacingCameraControllerByVehicle(vehicle).IfExists();

        /// <summary>The pieces of the validated race, in their order.</summary>
        public List<TrackPieceComponent>? RacePieces() => vehicle.StageElementsAccessor?.RaceConfigurationManager?.ValidRacePath?.TracksInPath;

        public RaceStartTrackPieceComponent? StartPiece() =>
            vehicle.StageElementsAccessor?.GridObjectManager.GetStartPiece().IfExists()?.GetGridObjectComponent<RaceStartTrackPieceComponent>();

        public void PlaySound(RacingAudioEvents.eEventType sound) => RacingAudioEvents.TriggerEvent(sound, vehicle);

        /// <summary>Tells the race of something that earns style points.</summary>
        public void ReportStyle(eStyleActionID action)
        {
            if (vehicle.IsInRaceMode) GameEventDispatcher.DispatchEvent(new StyleActionEvent(action, vehicle.PlayerID));
        }
    }
}
