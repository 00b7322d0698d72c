namespace Orvel.Racing.Core;

/// <summary>Swings its object to and fro for ever.</summary>
public sealed partial class AnimatedPosition : Behaviour
{
    /// <summary>One end of the swing, in the parent's space; the other lies opposite.</summary>
    [Copied] public Vector3 m_Amplitude;

    /// <summary>How it moves.</summary>
    [Copied] public Ease m_EaseType = Ease.Linear;

    /// <summary>How long one way takes, in seconds.</summary>
    [Copied] public float m_AnimationTime = 1f;

    private TweenSequence m_Sequence;

    public bool IsPaused
    {
        get => m_Sequence.IsAlive && !m_Sequence.IsPlaying;
        set
        {
            if (value) m_Sequence.Pause();
            else m_Sequence.Play();
        }
    }

    public void Reset() => m_Sequence.Restart();

    public void Rewind() => m_Sequence.Rewind();

    protected override void OnFirstFrame() => m_Sequence = new TweenSequence()
        .Append(Transform.LocalMoveTo(m_Amplitude, m_AnimationTime).Ease(m_EaseType))
        .Append(Transform.LocalMoveTo(-m_Amplitude, m_AnimationTime).Ease(m_EaseType))
        .Loop();

    protected override void OnDestroy() => m_Sequence.Kill();
}
