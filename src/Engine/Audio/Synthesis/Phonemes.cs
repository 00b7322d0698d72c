namespace Orvel.Engine;

/// <summary>How the mouth stands and what it lets out at one moment of speech.</summary>
/// <param name="First">The throat's resonance in hertz; the next two are the mouth's.</param>
/// <param name="Voice">How loud the voice is.</param>
/// <param name="Breath">How loud breath is that goes the voice's way.</param>
/// <param name="Hiss">How loud air hisses at the teeth or lips.</param>
/// <param name="HissAt">Where the hiss lies, in hertz.</param>
/// <param name="HissSharp">How narrow the hiss is.</param>
internal readonly record struct Mouth(
    float First, float Second, float Third, float Voice, float Breath = 0f, float Hiss = 0f, float HissAt = 3000f, float HissSharp = 1f);

/// <summary>A sound of speech: one position of the mouth after the other, each for so many seconds.</summary>
internal sealed record Phoneme(string Sign, bool IsVowel, params (float Seconds, Mouth Mouth)[] Steps);

/// <summary>The sounds that the announcer can make, by the letters that stand for them.</summary>
internal static class Phonemes
{
    private static readonly Phoneme[] s_all =
    [
        // Vowels: see sit bed cat | father law cup book food bird | about, and those of other languages: über schön
        Vowel("ee", 0.11f, 280f, 2250f, 2950f), Vowel("ih", 0.08f, 400f, 1950f, 2550f), Vowel("eh", 0.10f, 550f, 1800f, 2500f),
        Vowel("ae", 0.13f, 690f, 1660f, 2450f), Vowel("ah", 0.13f, 740f, 1150f, 2500f), Vowel("aw", 0.13f, 580f, 880f, 2500f),
        Vowel("uh", 0.09f, 640f, 1200f, 2500f), Vowel("uu", 0.08f, 450f, 1050f, 2300f), Vowel("oo", 0.12f, 310f, 900f, 2250f),
        Vowel("er", 0.12f, 480f, 1330f, 1650f), Vowel("@", 0.06f, 520f, 1450f, 2500f), Vowel("ue", 0.11f, 280f, 1850f, 2200f),
        Vowel("oe", 0.11f, 400f, 1600f, 2250f),
        // Vowels that move: day my boy now go
        Moving("ei", (480f, 1950f), (300f, 2250f)), Moving("ai", (760f, 1250f), (380f, 2050f)), Moving("oi", (560f, 880f), (380f, 2000f)),
        Moving("au", (760f, 1300f), (420f, 950f)), Moving("ou", (480f, 900f), (330f, 740f)),
        // Voiced consonants that ring
        Ring("m", 0.07f, 250f, 1100f, 2200f, 0.45f), Ring("ng", 0.08f, 250f, 2100f, 2700f, 0.4f), Ring("n", 0.06f, 250f, 1650f, 2600f, 0.45f),
        Ring("l", 0.065f, 350f, 1150f, 2800f, 0.6f), Ring("rr", 0.09f, 420f, 1350f, 2300f, 0.45f), Ring("r", 0.07f, 330f, 1100f, 1500f, 0.6f),
        Ring("w", 0.065f, 290f, 650f, 2200f, 0.6f), Ring("y", 0.06f, 270f, 2200f, 3000f, 0.6f),
        // Air at the teeth and lips
        Air("sh", 0.11f, 1800f, 0f, 0.75f, 2700f, 1.6f), Air("s", 0.10f, 1750f, 0f, 0.6f, 5600f, 2f), Air("f", 0.09f, 1000f, 0f, 0.22f, 3600f, 0.5f),
        Air("th", 0.08f, 1400f, 0f, 0.2f, 4500f, 0.7f), Air("x", 0.09f, 1500f, 0f, 0.5f, 1600f, 2f),
        Air("zh", 0.08f, 1800f, 0.4f, 0.4f, 2700f, 1.6f), Air("z", 0.08f, 1750f, 0.4f, 0.35f, 5600f, 2f), Air("v", 0.055f, 1000f, 0.5f, 0.1f, 3600f, 0.5f),
        Air("dh", 0.045f, 1400f, 0.5f, 0.08f, 4500f, 0.7f),
        new("h", false, (0.06f, new Mouth(500f, 1500f, 2500f, 0f, 0.5f))),
        // Stops: a pause, then a burst
        Stop("p", 900f, 0f, 0.35f, 1100f, 0.7f, 0.03f), Stop("t", 1750f, 0f, 0.7f, 4200f, 1.2f, 0.035f), Stop("k", 1900f, 0f, 0.7f, 2000f, 2.5f, 0.035f),
        Stop("b", 900f, 0.18f, 0.3f, 900f, 0.7f, 0.008f), Stop("d", 1750f, 0.18f, 0.45f, 3600f, 1.2f, 0.01f), Stop("g", 1900f, 0.18f, 0.5f, 1900f, 2.5f, 0.014f),
        new("ch", false, (0.045f, Closed(1800f, 0f)), (0.075f, new Mouth(300f, 1800f, 2600f, 0f, 0f, 0.8f, 2900f, 1.6f))),
        new("j", false, (0.04f, Closed(1800f, 0.15f)), (0.055f, new Mouth(300f, 1800f, 2600f, 0.25f, 0f, 0.55f, 2800f, 1.6f))),
    ];

    /// <summary>The phoneme that the text begins with; of several the one with the most letters.</summary>
    public static Phoneme? At(ReadOnlySpan<char> text)
    {
        Phoneme? found = null;
        foreach (var phoneme in s_all)
            if (text.StartsWith(phoneme.Sign) && phoneme.Sign.Length > (found?.Sign.Length ?? 0)) found = phoneme;
        return found;
    }

    private static Phoneme Vowel(string sign, float seconds, float first, float second, float third) =>
        new(sign, true, (seconds, new Mouth(first, second, third, 1f)));

    private static Phoneme Moving(string sign, (float First, float Second) from, (float First, float Second) to) =>
        new(sign, true, (0.095f, new Mouth(from.First, from.Second, 2500f, 1f)), (0.075f, new Mouth(to.First, to.Second, 2550f, 0.85f)));

    private static Phoneme Ring(string sign, float seconds, float first, float second, float third, float voice) =>
        new(sign, false, (seconds, new Mouth(first, second, third, voice)));

    private static Phoneme Air(string sign, float seconds, float second, float voice, float hiss, float at, float sharp) =>
        new(sign, false, (seconds, new Mouth(300f, second, 2500f, voice, 0f, hiss, at, sharp)));

    private static Phoneme Stop(string sign, float second, float voice, float burst, float at, float sharp, float breath) => new(
        sign, false, (0.055f, Closed(second, voice)), (0.012f, new Mouth(350f, second, 2500f, voice, 0f, burst, at, sharp)),
        (breath, new Mouth(450f, second, 2500f, voice, 0.35f)));

    private static Mouth Closed(float second, float voice) => new(220f, second, 2500f, voice);
}
