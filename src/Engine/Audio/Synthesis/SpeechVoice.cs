namespace Orvel.Engine;

/// <summary>Turns positions of the mouth into sound: a buzz and breath through five resonances, and hissing air.</summary>
internal sealed class SpeechVoice(List<SpeechStep> steps, float size, float metal)
{
    /// <summary>The mouth is looked at anew after so many samples: 4 ms.</summary>
    private const int Beat = 192;

    /// <summary>The mouth needs so many beats on either side to move from one position to the next.</summary>
    private const int Glide = 6;

    private readonly RandomSource _random = new(5);

    public float[] Speak()
    {
        var mouths = Glided(Plan(out var pitches));
        var voice = new float[mouths.Length * Beat];
        Fill(voice, mouths, pitches);
        if (metal > 0f) Ring(voice);
        return voice;
    }

    // One mouth a beat, as the steps say it.
    private Mouth[] Plan(out float[] pitches)
    {
        var total = 0f;
        foreach (var step in steps) total += step.Seconds;
        var mouths = new Mouth[(int)MathF.Ceiling(total * SoundSystem.SampleRate / Beat)];
        pitches = new float[mouths.Length];
        var (at, end) = (0, 0f);
        foreach (var step in steps)
        {
            end += step.Seconds * SoundSystem.SampleRate / Beat;
            for (; at < mouths.Length && at < end; at++) (mouths[at], pitches[at]) = (step.Mouth, step.Pitch);
        }

        return mouths;
    }

    // The resonances glide slowly, as a tongue moves; loudness changes quickly, as lips open.
    private static Mouth[] Glided(Mouth[] mouths)
    {
        var glided = new Mouth[mouths.Length];
        for (var i = 0; i < mouths.Length; i++)
        {
            var (resonances, weight) = (Vector3.Zero, 0f);
            for (var j = Math.Max(i - Glide, 0); j <= Math.Min(i + Glide, mouths.Length - 1); j++)
            {
                // A loud sound holds its place against a quiet one.
                var pull = 0.4f + mouths[j].Voice;
                resonances += pull * new Vector3(mouths[j].First, mouths[j].Second, mouths[j].Third);
                weight += pull;
            }

            resonances /= weight;
            var (before, after) = (mouths[Math.Max(i - 1, 0)], mouths[Math.Min(i + 1, mouths.Length - 1)]);
            glided[i] = mouths[i] with
            {
                First = resonances.X,
                Second = resonances.Y,
                Third = resonances.Z,
                Voice = (before.Voice + 2f * mouths[i].Voice + after.Voice) / 4f,
            };
        }

        return glided;
    }

    private void Fill(float[] voice, Mouth[] mouths, float[] pitches)
    {
        var buzz = new Oscillator(Wave.Saw, _random);
        var hiss = default(KitFilter);
        Span<Resonance> resonances = stackalloc Resonance[5];
        var (voiced, breath, air) = (0f, 0f, 0f);
        for (var beat = 0; beat < mouths.Length; beat++)
        {
            var mouth = mouths[beat];
            Tune(resonances, mouth);
            if (mouth.Hiss > 0f) hiss.Set(mouth.HissAt, mouth.HissSharp);
            for (var i = beat * Beat; i < (beat + 1) * Beat; i++)
            {
                // Two milliseconds to a new loudness keep the stops crisp and free of clicks.
                voiced += (mouth.Voice - voiced) * 0.02f;
                breath += (mouth.Breath - breath) * 0.02f;
                air += (mouth.Hiss - air) * 0.02f;
                var noise = _random.Range(-1f, 1f);
                var sound = voiced * (buzz.Next(pitches[beat] / SoundSystem.SampleRate) + 0.04f * noise) + 0.5f * breath * noise;
                foreach (ref var resonance in resonances) sound = resonance.Pass(sound);
                voice[i] = sound + 0.9f * air * hiss.Pass(FilterKind.Band, noise);
            }
        }
    }

    private void Tune(Span<Resonance> resonances, in Mouth mouth)
    {
        resonances[0].Set(mouth.First * size, 70f);
        resonances[1].Set(mouth.Second * size, 100f);
        resonances[2].Set(mouth.Third * size, 150f);
        resonances[3].Set(3500f * size, 250f);
        resonances[4].Set(4500f * size, 350f);
    }

    // The voice comes out of a tin can.
    private void Ring(float[] voice)
    {
        const int Can = 149;
        for (var i = Can; i < voice.Length; i++) voice[i] += metal * voice[i - Can];
    }

    /// <summary>One resonance of the mouth; lets low notes pass unchanged.</summary>
    private struct Resonance
    {
        private float _in, _one, _two, _last, _beforeLast;

        public void Set(float hertz, float width)
        {
            var decay = MathF.Exp(-MathF.PI * width / SoundSystem.SampleRate);
            _two = -decay * decay;
            _one = 2f * decay * MathF.Cos(MathF.Tau * hertz / SoundSystem.SampleRate);
            _in = 1f - _one - _two;
        }

        public float Pass(float sample)
        {
            var output = _in * sample + _one * _last + _two * _beforeLast;
            (_beforeLast, _last) = (_last, output);
            return output;
        }
    }
}
