namespace Orvel.Engine;

/// <summary>
/// Keeps every peak below a ceiling by turning the sound down shortly before a loud place. What comes out is <see cref="Delay"/> samples late.
/// </summary>
internal sealed class Limiter
{
    /// <summary>-3 dB, and a hair.</summary>
    public const float Ceiling = 0.7f;

    public const int Delay = 2 * Block;

    private const int Block = 32;

    /// <summary>How much the gain may rise in a block: back from half to full in 0.1 s.</summary>
    private const float Release = 0.5f * Block / (0.1f * SoundSystem.SampleRate);

    // Three blocks take turns: one fills, one waits until its neighbour is known, one goes out.
    private readonly Vector2[][] _blocks = [new Vector2[Block], new Vector2[Block], new Vector2[Block]];
    private int _filling;
    private int _at;
    private float _peak;
    private float _allowed = 1f;
    private float _gain = 1f;
    private float _step;

    public void Limit(ReadOnlySpan<float> left, ReadOnlySpan<float> right, Span<float> pairs)
    {
        var filling = _blocks[_filling];
        var going = _blocks[(_filling + 1) % 3];
        for (var i = 0; i < left.Length; i++)
        {
            var sample = new Vector2(left[i], right[i]);
            filling[_at] = sample;
            var size = Vector2.Abs(sample);
            _peak = MathF.Max(_peak, MathF.Max(size.X, size.Y));
            _gain += _step;
            var limited = going[_at] * _gain;
            pairs[2 * i] = limited.X;
            pairs[2 * i + 1] = limited.Y;
            if (++_at < Block) continue;
            Turn();
            filling = _blocks[_filling];
            going = _blocks[(_filling + 1) % 3];
        }
    }

    // The gain runs straight from one border of a block to the next, and at each border it suits both neighbours.
    private void Turn()
    {
        var allowed = _peak > Ceiling ? Ceiling / _peak : 1f;
        var next = MathF.Min(MathF.Min(_allowed, allowed), _gain + Release);
        _step = (next - _gain) / Block;
        _allowed = allowed;
        _filling = (_filling + 1) % 3;
        _at = 0;
        _peak = 0f;
    }
}
