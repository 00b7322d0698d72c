namespace Orvel.Flow;

/// <summary>Called when the change that was asked for is complete and its screen open.</summary>
public delegate void OnViewDisplayed();

/// <summary>How a change loads its scene.</summary>
public enum SceneLoadingMode
{
    /// <summary>In place of all scenes that are loaded.</summary>
    Single,

    /// <summary>Beside them.</summary>
    Additive,
}

/// <summary>What one run of the display routine knows about its change.</summary>
internal sealed class ViewChange(
    ActionNode action, Dictionary<string, object?>? parameters, OnViewDisplayed? onViewDisplayed, SceneLoadingMode loadingMode)
{
    public ActionNode Action { get; } = action;

    public Dictionary<string, object?>? Parameters { get; } = parameters;

    public OnViewDisplayed? OnViewDisplayed { get; } = onViewDisplayed;

    public SceneLoadingMode LoadingMode { get; } = loadingMode;

    /// <summary>The number that the flow's progress had as this run began.</summary>
    public int Number { get; set; }

    /// <summary>The screen to reach; null to leave the top one for that below.</summary>
    public ViewNode? Target { get; set; }

    /// <summary>The target's scene was loaded for this change.</summary>
    public bool IsViewWillBeLoaded { get; set; }

    /// <summary>Screens above the one that is on top now were taken away.</summary>
    public bool IsViewWillGainFocus { get; set; }
}
