namespace Orvel.Racing.Races;

/// <summary>Short words for what the race asks of vehicles all the time.</summary>
internal static class VehicleWords
{
    extension(VehicleComponent vehicle)
    {
        public float Velocity => vehicle.SimulationData.CurrentVelocity;

        public int LapsCompleted => vehicle.PlayerData?.RaceProgress.LapsCompleted ?? 0;

        public VehicleSimulationData SimulationData => vehicle.m_VehicleSimulationController.VehicleSimulationData;
    }
}
