using System.Globalization;
using Orvel.Audio;

namespace Orvel.Framework.Tests.Audio;

/// <summary>Base of tests that replay sound on the mixer's clock: a script of words and waits in, what is heard out.</summary>
public abstract class AudioTest : EngineTest
{
    protected AudioTest() => Frames(1);

    protected static AudioManager Manager => AudioManager.Instance!;

    protected static AudioClip Clip(string name, float seconds) => new(name, new float[(int)(seconds * 48000f)]);

    protected static AudioClip Register(string folder, string name, float seconds)
    {
        var clip = Clip(name, seconds);
        Resources.Register(folder + name, () => clip);
        return clip;
    }

    /// <summary>A source as its clip and volume; in brackets when it doesn't play.</summary>
    protected static string Describe(AudioSource source) =>
        source.Clip is not { } clip ? "-" : source.IsPlaying ? $"{clip.Name}{Rounded(source.Volume)}" : $"({clip.Name}{Rounded(source.Volume)})";

    protected static string Rounded(float value) => value.ToString("F1", CultureInfo.InvariantCulture);

    /// <summary>Numbers let seconds pass, "?" notes the state, all other words are done.</summary>
    protected string Replay(string script, Action<string> act, Func<string> state)
    {
        var states = new List<string>();
        foreach (var word in script.Split(' '))
        {
            if (float.TryParse(word, NumberStyles.Float, CultureInfo.InvariantCulture, out var seconds)) Host.RunSeconds(seconds);
            else if (word == "?") states.Add(state());
            else act(word);
        }

        return string.Join(" | ", states);
    }
}
