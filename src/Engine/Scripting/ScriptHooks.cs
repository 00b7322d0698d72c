namespace Orvel.Engine;

/// <summary>What scripts ask about things that the engine doesn't know. Those who know them answer; without an answer the line fails.</summary>
public sealed class ScriptHooks
{
    /// <summary>The name of the screen on top, once it is open; null while it opens or closes.</summary>
    public Func<string?>? OpenView { get; set; }

    /// <summary>
    /// The object that holds a finger, by the finger's id; null when nothing took it. Without this, scripts don't notice that a button is covered.
    /// </summary>
    public Func<int, SceneObject?>? HolderOf { get; set; }
}
