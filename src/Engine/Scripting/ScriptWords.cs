using System.Globalization;

namespace Orvel.Engine;

/// <summary>The words of one line of a script, taken from the left.</summary>
internal sealed class ScriptWords(string line)
{
    private readonly List<string> _words = TextWords.Split(line);
    private int _next;

    public bool IsAtEnd => _next >= _words.Count;

    public string Next(string what) => IsAtEnd ? throw new ScriptException($"{what} is missing") : _words[_next++];

    /// <summary>Takes the next word when it is this one.</summary>
    public bool Take(string word)
    {
        if (IsAtEnd || _words[_next] != word) return false;
        _next++;
        return true;
    }

    public float Number(string what)
    {
        var word = Next(what);
        return float.TryParse(word, NumberStyles.Float, CultureInfo.InvariantCulture, out var number) && float.IsFinite(number)
            ? number
            : throw new ScriptException($"{what} must be a number, not \"{word}\"");
    }

    /// <summary>A place from two numbers in interface units, or that of an object by its name; the object is answered too.</summary>
    public (Vector2 Place, SceneObject? Thing) Place()
    {
        if (!IsAtEnd && float.TryParse(_words[_next], NumberStyles.Float, CultureInfo.InvariantCulture, out _))
            return (new Vector2(Number("x"), Number("y")) * (Screen.Height / ScreenInfo.InterfaceHeight), null);
        var thing = ScriptFinder.Find(Next("an object's name, or x and y,"));
        return (ScriptFinder.PlaceOf(thing), thing);
    }

    public void End()
    {
        if (!IsAtEnd) throw new ScriptException($"\"{_words[_next]}\" is too much");
    }
}
