namespace Orvel.Engine;

/// <summary>Changes a sound piece by piece; what it heard in one piece still sounds in the next.</summary>
internal interface ISoundPass
{
    void Apply(Span<float> left, Span<float> right);
}

/// <summary>Repeats all a little later and softer, again and again.</summary>
internal sealed class Echo(int gap, float volume) : ISoundPass
{
    private readonly float[] _left = new float[gap], _right = new float[gap];
    private int _at;

    public void Apply(Span<float> left, Span<float> right)
    {
        for (var i = 0; i < left.Length; i++)
        {
            left[i] = _left[_at] = left[i] + volume * _left[_at];
            right[i] = _right[_at] = right[i] + volume * _right[_at];
            if (++_at == gap) _at = 0;
        }
    }
}

/// <summary>Brings loud places nearer to soft ones.</summary>
internal sealed class Squash(float drive) : ISoundPass
{
    public void Apply(Span<float> left, Span<float> right)
    {
        foreach (ref var sample in left) sample = MathF.Tanh(sample * drive) / drive;
        foreach (ref var sample in right) sample = MathF.Tanh(sample * drive) / drive;
    }
}

/// <summary>One filter for each side.</summary>
internal sealed class FilterPass : ISoundPass
{
    private readonly FilterKind _kind;
    private KitFilter _left, _right;

    public FilterPass(FilterKind kind, float hertz, int frequency)
    {
        _kind = kind;
        // Filters count in the usual samples a second.
        _left.Set(hertz * SoundSystem.SampleRate / frequency, 0.7071f);
        _right = _left;
    }

    public void Apply(Span<float> left, Span<float> right)
    {
        foreach (ref var sample in left) sample = _left.Pass(_kind, sample);
        foreach (ref var sample in right) sample = _right.Pass(_kind, sample);
    }
}
