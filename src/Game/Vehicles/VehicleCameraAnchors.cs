namespace Orvel.Racing.Vehicles;

/// <summary>The places of a vehicle that cameras hold on to.</summary>
public sealed partial class VehicleCameraAnchors : Component
{
    /// <summary>What the race cameras follow.</summary>
    [Copied] public Transform m_FollowParent = null!;
}
