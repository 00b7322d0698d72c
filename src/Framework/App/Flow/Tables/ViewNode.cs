using System.Xml;
using Orvel.Flow.Extensions;

namespace Orvel.Flow;

/// <summary>One screen as the flow tables describe it.</summary>
public sealed class ViewNode
{
    private const float UsualOverlayOffset = 1f;

    public ViewNode(
        string key, string name, float? overlayOffset = UsualOverlayOffset, bool exitOnBack = false, string contextName = "",
        bool trackTelemetry = true)
    {
        Key = key;
        Name = name;
        OverlayOffset = overlayOffset;
        ExitsOnBack = exitOnBack;
        ContextName = contextName;
        TrackTelemetry = trackTelemetry;
    }

    public ViewNode(XmlElement element) : this(
        element.GetAttribute("key"), element.GetAttribute("name"), element.GetNumber("overlayOffset", UsualOverlayOffset),
        element.GetFlag("exitsOnBack"), element.GetAttribute("contextName"), element.GetFlag("trackTelemetry", true))
    {
        DefaultAction = element.GetAttribute("defaultAction");
        ClearActionQueue = element.GetFlag("clearActionQueue");
        foreach (var parameter in element.ChildrenNamed("parameter"))
            if (parameter.GetAttribute("key") is { Length: > 0 } name) AddParameter(name, parameter.InnerText);
        foreach (var action in element.ChildrenNamed("action")) AddAction(new ActionNode(action));
    }

    public string Key { get; }

    /// <summary>The name of the scene, which is also that of the object in it that carries the view.</summary>
    public string Name { get; }

    /// <summary>What the back button does here.</summary>
    public string DefaultAction { get; } = "";

    /// <summary>The screen's name in telemetry.</summary>
    public string ContextName { get; }

    /// <summary>The back button asks here whether to quit.</summary>
    public bool ExitsOnBack { get; set; }

    /// <summary>How far the overlay lies behind this screen; null leaves that to the setting for all screens.</summary>
    public float? OverlayOffset { get; }

    public bool TrackTelemetry { get; }

    /// <summary>Actions that still wait when this screen has been reached are dropped.</summary>
    public bool ClearActionQueue { get; }

    /// <summary>What the screen is told each time it is shown.</summary>
    public Dictionary<string, object?> Parameters { get; } = new(StringComparer.Ordinal);

    /// <summary>The actions of this screen alone; they come before those of all screens.</summary>
    public Dictionary<string, ActionNode> Actions { get; } = new(StringComparer.Ordinal);

    /// <summary>Adds a parameter; the first value of a key stays.</summary>
    public void AddParameter(string key, object? value)
    {
        if (!Parameters.TryAdd(key, value)) Log.Info($"A parameter with the key {key} already exists in the view {Key}");
    }

    /// <summary>Adds an action; the first of a key stays.</summary>
    public void AddAction(ActionNode action)
    {
        if (!Actions.TryAdd(action.Key, action)) Log.Info($"An action with the key {action.Key} already exists in the view {Key}");
    }

    public ActionNode? GetAction(string key) => Actions.GetValueOrDefault(key);

    public object? GetParameter(string key) => Parameters.GetValueOrDefault(key);
}
