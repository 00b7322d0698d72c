namespace Orvel.Racing.Core;

/// <summary>Lets an object swell and shrink for ever, each axis by itself.</summary>
public sealed partial class SinScaling : Behaviour
{
    /// <summary>What pulses; its own object when left empty.</summary>
    [Copied] public Transform? m_AnimationAnchor;

    /// <summary>Where in a cycle it begins, 0 to 1.</summary>
    [Copied] public float m_TimeOffset;

    /// <summary>How much the scale grows and shrinks.</summary>
    [Copied] public Vector3 m_Amplitude;

    /// <summary>How fast, in radians a second.</summary>
    [Copied] public Vector3 m_Frequency = Vector3.One;

    private Vector3 m_Time = Vector3.Zero;
    private Vector3 m_StartScale;

    private Transform Anchor => m_AnimationAnchor.IfExists() ?? Transform;

    protected override void OnFirstFrame() => m_StartScale = Anchor.LocalScale;

    protected override void OnFrame()
    {
        for (var axis = 0; axis < 3; axis++)
        {
            m_Time[axis] += Clock.Delta;
            if (m_Frequency[axis] > 0f) m_Time[axis] %= MathF.Tau / m_Frequency[axis];
        }

        Anchor.LocalScale = m_StartScale + m_Amplitude * Vector3.Sin(m_Frequency * m_Time + new Vector3(MathF.Tau * m_TimeOffset));
    }
}
