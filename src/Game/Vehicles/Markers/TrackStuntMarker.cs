namespace Orvel.Racing.Vehicles.Track;

/// <summary>Makes a passing vehicle turn over.</summary>
[Record]
public sealed partial class TrackStuntMarker : TrackMarker
{
    /// <summary>In degrees.</summary>
    public Vector3 m_TargetAngle;

    /// <summary>Turns to the angle, not by it.</summary>
    public bool m_IsAngleTarget;

    /// <summary>Whole turns about each axis on the way to the angle.</summary>
    public Vector3 m_AdditionalRotations;

    /// <summary>In seconds; 0 switches the marker off.</summary>
    public float m_StuntDuration;

    public Ease m_StuntEaseType;

    protected override void DoDirectionalEffect(VehicleComponent vehicle)
    {
        if (m_StuntDuration <= 0f) return;
        var stunts = vehicle.m_VehicleAnimationController.m_StuntController;
        // A stunt that is under way comes first; the marker tries again in the next frame.
        if (!m_IsAngleTarget && stunts.InStunt) return;
        if (m_IsAngleTarget) stunts.AnimateToEulerAngle(m_TargetAngle, m_StuntDuration, m_AdditionalRotations, m_StuntEaseType);
        else stunts.DoStunt(m_TargetAngle, m_StuntDuration, m_StuntEaseType);
        base.DoDirectionalEffect(vehicle);
    }
}
