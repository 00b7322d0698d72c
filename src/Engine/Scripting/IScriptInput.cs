namespace Orvel.Engine;

/// <summary>
/// The way by which a script's fingers and keys enter: through the window like real ones, or straight into an engine without a window.
/// </summary>
internal interface IScriptInput
{
    /// <summary>Moves a finger, known by a number of its own, in pixels of the picture.</summary>
    void Finger(ulong device, FingerPhase phase, Vector2 position);

    void Key(Key key, bool down);

    /// <summary>Presses a key and lets it go, with frames in which the game hears of both.</summary>
    IEnumerator<bool> Strike(Key key)
    {
        Key(key, true);
        yield return true;
        yield return true;
        Key(key, false);
        yield return true;
    }
}

/// <summary>Feeds an engine without a window.</summary>
internal sealed class EngineInput(GameEngine engine) : IScriptInput
{
    public void Finger(ulong device, FingerPhase phase, Vector2 position) => engine.Touches.FeedDevice(device, phase, position);

    public void Key(Key key, bool down) => engine.Keys.Feed(key, down);
}
