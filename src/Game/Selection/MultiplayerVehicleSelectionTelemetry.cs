namespace Orvel.Racing.VehicleSelection;

/// <summary>Reports how two players chose their cars.</summary>
public sealed class MultiplayerVehicleSelectionTelemetry(MultiplayerVehicleSelectionView view) : SceneTelemetry(view)
{
    public override void SendEvent()
    {
        base.SendEvent();
        Telemetry.CloseVSModeCharacterSelect(ScrollsOf(0), ScrollsOf(1), VehicleSelectionTelemetry.ExitReason);
    }

    private string ScrollsOf(int side) => $"{view.m_Contexts[side].m_VehicleSelector.NbTimesScroll}";
}
