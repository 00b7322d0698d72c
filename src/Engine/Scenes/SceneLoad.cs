using System.Collections;

namespace Orvel.Engine;

/// <summary>A scene on its way: its handle at once, its objects in a later frame.</summary>
public sealed class SceneLoad : AsyncOperation
{
    private readonly IEnumerator _steps;
    private readonly bool _inBackground;

    internal SceneLoad(Scene scene, IEnumerator steps, bool additive, bool inBackground)
    {
        Scene = scene;
        IsAdditive = additive;
        _steps = steps;
        _inBackground = inBackground;
    }

    public Scene Scene { get; }

    internal bool IsAdditive { get; }

    /// <summary>Builds on: all the rest, or in the background up to the scene's next pause. True when the scene is complete.</summary>
    internal bool Build()
    {
        try
        {
            while (_steps.MoveNext())
            {
                if (_steps.Current is float progress) Progress = Numbers.Clamp01(progress);
                if (_inBackground) return false;
            }
        }
        catch (Exception failure)
        {
            // What was built so far still comes alive: a gap in the content doesn't stop the game.
            Log.Exception(failure, Scene);
        }

        return true;
    }
}
