namespace Orvel.Racing.Vehicles;

/// <summary>Marks the joint on which a car would rear up.</summary>
public sealed partial class VehicleWheelieController : Component
{
    private const float RearedAngle = 345f;

    [Copied] public Transform? m_WheelieTransform;

    /// <summary>In degrees.</summary>
    public float GoalAngle { get; private set; }

    public void WheelieBack() => GoalAngle = RearedAngle;
}
