namespace Orvel.Racing.Vehicles;

/// <summary>The parts of a car's wheels.</summary>
public sealed partial class CarWheelsData : Component
{
    /// <summary>A set of four.</summary>
    [Record]
    public sealed partial class CarWheels
    {
        public CarWheelTransforms m_FrontRightWheel = new();
        public CarWheelTransforms m_FrontLeftWheel = new();
        public CarWheelTransforms m_RearRightWheel = new();
        public CarWheelTransforms m_RearLeftWheel = new();

        public bool IsNull => !(m_FrontRightWheel?.m_WheelRoot).Exists();
    }

    /// <summary>Three objects, each inside the one before.</summary>
    [Record]
    public sealed partial class CarWheelTransforms
    {
        /// <summary>Where the axle is at rest; its z points up.</summary>
        public Transform m_WheelRoot = null!;

        /// <summary>Sinks along z with the suspension; at the front it turns with the body.</summary>
        public Transform m_WheelPivot = null!;

        /// <summary>Spins about its x.</summary>
        public Transform m_WheelRotation = null!;
    }
}
