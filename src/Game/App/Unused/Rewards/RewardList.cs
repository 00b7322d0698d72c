namespace Orvel.Racing.Payoff;

/// <summary>A car's rewards as their author lists them. The car is fixed once it is chosen.</summary>
[Record]
public sealed partial class RewardList
{
    public eVehicleID m_TargetVehicle;

    public List<string> m_OrderedRewardList = [];

    public bool m_CanUpdateVehicleId = true;

    public void Validate(eVehicleID vehicleID)
    {
        if (m_CanUpdateVehicleId)
        {
            m_TargetVehicle = vehicleID;
            m_CanUpdateVehicleId = false;
        }
    }
}
