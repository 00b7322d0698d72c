namespace Orvel.Engine;

/// <summary>
/// What code that is in no scene does around the load of the first one. Each part of the program adds its own through
/// <see cref="EngineOptions.Hooks"/>; every engine start runs them anew.
/// </summary>
public sealed class LoadHooks
{
    /// <summary>Runs first, when no scene exists yet.</summary>
    public List<Action> BeforeFirstObjects { get; } = [];

    /// <summary>Runs when the first scene is built and active, before any of its objects wakes.</summary>
    public List<Action> BeforeFirstScene { get; } = [];

    /// <summary>Runs when the first scene's objects have woken.</summary>
    public List<Action> AfterFirstScene { get; } = [];

    internal static void Run(List<Action> hooks)
    {
        for (var i = 0; i < hooks.Count; i++) Guard.Call(hooks[i], static hook => hook());
        hooks.Clear();
    }
}
