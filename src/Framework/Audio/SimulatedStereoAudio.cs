namespace Orvel.Audio;

/// <summary>Widens the sound of its object: the right side comes a little later than the left, by as much as the first block is long.</summary>
public sealed partial class SimulatedStereoAudio : Behaviour, ISampleFilter
{
    private float[] _buffer = [];
    private int _next;

    /// <summary>Off, the sound passes unchanged.</summary>
    [Copied] public bool IsEnabled { get; set; } = true;

    public void Filter(Span<float> samples, int channels)
    {
        if (!IsEnabled) return;
        if (_buffer.Length == 0)
        {
            _buffer = new float[samples.Length / 2];
            for (var i = 0; i < _buffer.Length; i++) _buffer[i] = samples[(2 * i) + 1];
            return;
        }

        for (var i = 1; i < samples.Length; i += 2)
        {
            (samples[i], _buffer[_next]) = (_buffer[_next], samples[i]);
            _next = (_next + 1) % _buffer.Length;
        }
    }
}
