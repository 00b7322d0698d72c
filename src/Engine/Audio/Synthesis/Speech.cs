namespace Orvel.Engine;

/// <summary>A line that the stadium's robot says, written as it sounds: "r'ehdee, s'eht, g'ou!"</summary>
internal sealed class Speech : ISoundPart
{
    private const float LastRest = 0.03f;

    private readonly List<SpeechStep> _steps = [];
    private float _pitch = 200f, _speed = 1f, _volume = 1f, _start, _metal = 0.2f, _size = 1.06f;

    public bool IsStereo => false;

    /// <summary>
    /// Reads "210 "w'ehlkuhm" speed 1.1": the pitch, the sounds with "'" before a stressed vowel and ",", ".", "!" or "?" where the voice rests.
    /// </summary>
    public static Speech Parse(SoundLine line)
    {
        var speech = new Speech { _pitch = line.Pitch("the voice's pitch").Stations[0] };
        var text = line.Word("what is said");
        while (!line.IsAtEnd) speech.ParseWord(line);
        speech.Spell(text.TrimEnd(), line);
        return speech;
    }

    public float EndOf(in Note note)
    {
        var end = _start;
        foreach (var step in _steps) end += step.Seconds;
        return end;
    }

    public void Render(SoundBuffer buffer, in Note note)
    {
        var voice = new SpeechVoice(_steps, _size, _metal).Speak();
        buffer.Add(voice, SoundBuffer.ToSamples(_start), _volume, 0f);
    }

    private void ParseWord(SoundLine line)
    {
        var word = line.Word("a word");
        switch (word)
        {
            case "speed": _speed = line.Positive("the speed"); break;
            case "vol": _volume = line.Number("the volume"); break;
            case "at": _start = MathF.Max(line.Number("the start"), 0f); break;
            case "metal": _metal = Math.Clamp(line.Number("how metallic the voice is, from 0 to 1"), 0f, 0.9f); break;
            case "size": _size = line.Positive("the size of the voice; above 1 is smaller"); break;
            default: throw line.Wrong($"\"{word}\" is no word for speech");
        }
    }

    private void Spell(string text, SoundLine line)
    {
        var melody = new SpeechMelody(text);
        var stressed = false;
        for (var at = 0; at < text.Length;)
        {
            if (text[at] == '\'') stressed = true;
            else if (SpeechMelody.RestAt(text[at]) is var rest && rest > 0f) Rest(at == text.Length - 1 ? LastRest : rest, melody);
            else if (text[at] is not (' ' or '-'))
            {
                var phoneme = Phonemes.At(text.AsSpan(at)) ?? throw line.Wrong($"the announcer can't say \"{text[at..]}\"");
                Say(phoneme, melody.At(at, phoneme.IsVowel, stressed), stressed && phoneme.IsVowel, melody.EndsAfter(at));
                at += phoneme.Sign.Length;
                stressed &= !phoneme.IsVowel;
                continue;
            }

            at++;
        }
    }

    private void Say(Phoneme phoneme, float semitones, bool stressed, bool last)
    {
        var stretch = (stressed ? 1.35f : 1f) * (last && phoneme.IsVowel ? 1.3f : 1f) / _speed;
        foreach (var (seconds, mouth) in phoneme.Steps)
        {
            var loud = stressed ? mouth with { Voice = mouth.Voice * 1.2f } : mouth;
            _steps.Add(new SpeechStep(seconds * stretch, loud, _pitch * MathF.Pow(2f, semitones / 12f)));
        }
    }

    private void Rest(float seconds, SpeechMelody melody)
    {
        var mouth = _steps.Count > 0 ? _steps[^1].Mouth : new Mouth(500f, 1500f, 2500f, 0f);
        _steps.Add(new SpeechStep(seconds / _speed, mouth with { Voice = 0f, Breath = 0f, Hiss = 0f }, _pitch));
        melody.Breathe();
    }
}

/// <summary>One position of the mouth, how long it is held, and the voice's pitch in hertz.</summary>
internal readonly record struct SpeechStep(float Seconds, Mouth Mouth, float Pitch);

/// <summary>The robot speaks in the steps of a cheerful scale: up on what matters, down or up at the end.</summary>
internal sealed class SpeechMelody(string text)
{
    // The five notes that always sound well together, over two octaves around the voice's own.
    private static readonly float[] s_scale = [-5f, -3f, 0f, 2f, 4f, 7f, 9f, 12f];
    private const int Home = 2;

    private int _syllable;
    private int _step = Home;

    /// <summary>Seconds of rest at a mark, or 0 when it is none.</summary>
    public static float RestAt(char mark) => mark switch
    {
        ',' => 0.16f,
        '.' or '!' or '?' => 0.22f,
        _ => 0f,
    };

    public void Breathe() => _syllable = 0;

    /// <summary>The pitch for a sound, in semitones above the voice's own.</summary>
    public float At(int at, bool isVowel, bool stressed)
    {
        if (!isVowel) return s_scale[_step];
        _step = Home + (stressed ? 2 : _syllable % 2);
        if (EndsAfter(at)) _step = EndOf(at) switch { '!' => Home + 3, '?' => Home + 4, ',' => Home + 1, _ => Home - 1 };
        _syllable++;
        return s_scale[_step];
    }

    /// <summary>True when no vowel follows before the next rest.</summary>
    public bool EndsAfter(int at)
    {
        var here = Phonemes.At(text.AsSpan(at));
        for (var next = at + (here?.Sign.Length ?? 1); next < text.Length && RestAt(text[next]) == 0f;)
        {
            var phoneme = Phonemes.At(text.AsSpan(next));
            if (phoneme is { IsVowel: true }) return false;
            next += phoneme?.Sign.Length ?? 1;
        }

        return true;
    }

    private char EndOf(int at)
    {
        while (at < text.Length && RestAt(text[at]) == 0f) at++;
        return at < text.Length ? text[at] : '.';
    }
}
