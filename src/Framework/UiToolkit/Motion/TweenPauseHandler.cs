using Orvel.Pausing;

namespace Orvel.UI.Animations;

/// <summary>Holds all tweens in the global pause. Afterwards all of them go on, also those that were held before.</summary>
public static class TweenPauseHandler
{
    /// <summary>Lets the handler hear of the pause; once, before the first scene.</summary>
    public static void Initialize()
    {
        PauseManager.Paused += OnPaused;
        PauseManager.Resumed += OnResumed;
    }

    private static void OnPaused() => Tweens.PauseAll();

    private static void OnResumed() => Tweens.PlayAll();
}
