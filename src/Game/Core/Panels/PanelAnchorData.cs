namespace Orvel.Racing.Core;

/// <summary>One step of a <see cref="WorldSpacePanel"/>. Durations are seconds; with 0 that part of the step happens at once.</summary>
[Record]
public sealed partial class PanelAnchorData
{
    /// <summary>Tells a reader what the step is for.</summary>
    public string m_DataName = "";

    /// <summary>Stands where the step ends.</summary>
    public Transform m_AnimationAnchor = null!;

    public bool m_AnimatePosition;
    public float m_PositionAnimationDuration;
    public Ease m_PositionAnimationEaseType = Ease.Linear;

    public bool m_AnimateRotation;
    public float m_RotationAnimationDuration;
    public Ease m_RotationAnimationEaseType = Ease.Linear;

    public bool m_AnimateScale;
    public float m_ScaleAnimationDuration;
    public Ease m_ScaleAnimationEaseType = Ease.Linear;
}
