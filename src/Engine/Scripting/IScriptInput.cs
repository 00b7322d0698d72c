namespace Orvel.Engine;

/// <summary>The way by which a script's fingers and keys enter: through the window like real ones, or straight into an engine without a window.</summary>
internal interface IScriptInput
{
    /// <summary>Moves a finger, known by a number of its own, in pixels of the picture.</summary>
    void Finger(ulong device, FingerPhase phase, Vector2 position);

    void Key(Key key, bool down);
}

/// <summary>Feeds an engine without a window.</summary>
internal sealed class EngineInput(GameEngine engine) : IScriptInput
{
    public void Finger(ulong device, FingerPhase phase, Vector2 position) => engine.Touches.FeedDevice(device, phase, position);

    public void Key(Key key, bool down) => engine.Keys.Feed(key, down);
}
