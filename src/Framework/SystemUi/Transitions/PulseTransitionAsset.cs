namespace Orvel.SystemUi;

/// <summary>Lets its subject swell to a scale and back, several times.</summary>
public sealed partial class PulseTransitionAsset : TransitionAsset
{
    [Copied] public int _pulseCount = 1;

    /// <summary>The rest after each pulse, in seconds.</summary>
    [Copied] public float _pulseInterval;

    private TweenSequence _sequence;

    // None before the first start: stopping must not shrink the subject to nothing then.
    private Vector3? _initialScale;

    public override void StartTransition()
    {
        if (SubjectTransform is { } subject)
        {
            _initialScale = subject.LocalScale;
            var pulse = new TweenSequence().Append(subject.ScaleTo(_target, Duration))
                .Append(subject.ScaleTo(subject.LocalScale, Duration)).Wait(_pulseInterval);
            _sequence = Timed(pulse).Loop(_pulseCount);
        }

        OnStarted();
    }

    public override void CompleteTransition()
    {
        Finish(_sequence);
        Restore();
        OnCompleted();
    }

    public override void StopTransition()
    {
        _sequence.Kill(complete: true);
        Restore();
        OnStopped();
    }

    private void Restore()
    {
        if (_initialScale is { } scale) SubjectTransform?.LocalScale = scale;
    }
}
