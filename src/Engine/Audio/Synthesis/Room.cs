namespace Orvel.Engine;

/// <summary>The echoes of a room or a stadium: many that feed each other, a little different on each side.</summary>
internal sealed class Room(float size, float amount, int frequency) : ISoundPass
{
    // Lengths in the usual samples, without common factors, so that the echoes never pile up.
    private static readonly int[] s_combs = [1687, 1601, 2053, 2251];
    private static readonly int[] s_spreads = [347, 113];
    private const int SideShift = 31;

    private readonly Side _left = new(size, 0, frequency), _right = new(size, SideShift, frequency);

    public void Apply(Span<float> left, Span<float> right)
    {
        for (var i = 0; i < left.Length; i++)
        {
            var dry = 0.5f * (left[i] + right[i]);
            left[i] += amount * 0.3f * _left.Next(dry);
            right[i] += amount * 0.3f * _right.Next(dry);
        }
    }

    /// <summary>What one ear hears of the room, sample by sample.</summary>
    private sealed class Side
    {
        private readonly DelayLine[] _combs;
        private readonly DelayLine[] _spreads;
        private readonly float _feedback;

        public Side(float size, int shift, int frequency)
        {
            var scale = (float)frequency / SoundSystem.SampleRate;
            _combs = Array.ConvertAll(s_combs, comb => new DelayLine((int)(((int)(comb * (0.7f + size)) + shift) * scale)));
            _spreads = Array.ConvertAll(s_spreads, spread => new DelayLine((int)((spread + shift) * scale)));
            _feedback = 0.7f + 0.2f * size;
        }

        public float Next(float dry)
        {
            var wet = 0f;
            foreach (var comb in _combs) wet += comb.Echo(dry, _feedback);
            foreach (var spread in _spreads) wet = spread.Spread(wet);
            return wet;
        }
    }

    /// <summary>Gives back each sample a little later.</summary>
    private sealed class DelayLine(int length)
    {
        private readonly float[] _line = new float[length];
        private int _at;
        private float _dull;

        public float Echo(float input, float feedback)
        {
            var echo = _line[_at];
            // Walls swallow the high notes first.
            _dull += 0.6f * (echo - _dull);
            Put(input + feedback * _dull);
            return echo;
        }

        public float Spread(float input)
        {
            var output = _line[_at] - 0.5f * input;
            Put(input + 0.5f * output);
            return output;
        }

        private void Put(float sample)
        {
            _line[_at] = sample;
            if (++_at == _line.Length) _at = 0;
        }
    }
}
