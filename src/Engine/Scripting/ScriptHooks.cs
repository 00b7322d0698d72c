namespace Orvel.Engine;

/// <summary>What scripts ask about things that the engine doesn't know. Those who know them answer; without an answer the line fails.</summary>
public sealed class ScriptHooks
{
    /// <summary>Runs before the first frame, when the script's preferences are set.</summary>
    public Action? Starting { get; set; }

    /// <summary>The name of the screen on top, once it is open; null while it opens or closes.</summary>
    public Func<string?>? OpenView { get; set; }

    /// <summary>The scene of the screen on top: what it shows goes before what else has the same name.</summary>
    public Func<Scene?>? TopScene { get; set; }

    /// <summary>
    /// The object that holds a finger, by the finger's id; null when nothing took it. Without this, scripts don't notice that a button is covered.
    /// </summary>
    public Func<int, SceneObject?>? HolderOf { get; set; }

    /// <summary>False while the game reads no fingers.</summary>
    public Func<bool>? TakesFingers { get; set; }

    /// <summary>True while a tap might end the program.</summary>
    public Func<bool>? AsksToQuit { get; set; }

    /// <summary>The name of the state that the game is in; null when it is in none.</summary>
    public Func<string?>? State { get; set; }

    /// <summary>Where the middle of a tile is seen, in pixels, by its column and row; null when it isn't.</summary>
    public Func<float, float, Vector2?>? PlaceOfTile { get; set; }

    /// <summary>What "print" tells, by the word behind it.</summary>
    public Dictionary<string, Func<string>> Reports { get; } = [];

    /// <summary>
    /// The game's own lines, by their first word. Each step of the answer takes a frame; a <see cref="ScriptException"/> fails the line.
    /// </summary>
    public Dictionary<string, Func<ScriptWords, IEnumerator<bool>>> Commands { get; } = [];

    /// <summary>Adds a line that is done at once.</summary>
    public void Add(string word, Action<ScriptWords> deed) => Commands[word] = words => Once(deed, words);

    private static IEnumerator<bool> Once(Action<ScriptWords> deed, ScriptWords words)
    {
        deed(words);
        yield break;
    }
}
