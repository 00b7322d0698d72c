namespace Orvel.Racing.Audio;

/// <summary>How high an engine sings, 0 to 1: up one curve with the speed, and down another from wherever it had come.</summary>
internal sealed class EnginePitch(KeyCurve rising, KeyCurve falling, float recoveryTime)
{
    private (float Pitch, float Speed)? _slowingFrom;
    private float _previousSpeed;
    private float _dampTime;
    private float _dampVelocity;

    public float Ratio { get; private set; }

    /// <summary>The share of the top speed at which the curve ends.</summary>
    public float HighestSpeed => rising.EndTime;

    public void StopSlowing() => (_slowingFrom, _dampTime) = (null, recoveryTime);

    public void Update(float speed, float deltaTime)
    {
        if (speed >= _previousSpeed) Rise(speed, deltaTime);
        else Fall(speed);
        _previousSpeed = speed;
    }

    private void Rise(float speed, float deltaTime)
    {
        if (_slowingFrom is not null) StopSlowing();
        Ratio = _dampTime > 0f ? Damping.Step(Ratio, rising.Evaluate(speed), ref _dampVelocity, _dampTime, Doors.Clock.Delta) : rising.Evaluate(speed);
        _dampTime = MathF.Max(_dampTime - deltaTime, 0f);
    }

    private void Fall(float speed)
    {
        var from = _slowingFrom ??= (Ratio, speed);
        Ratio = from.Speed > 0f ? from.Pitch * falling.Evaluate(Numbers.Clamp01(speed / from.Speed)) : 0f;
    }
}
