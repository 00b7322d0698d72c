using System.Xml;
using Orvel.Flow.Extensions;

namespace Orvel.Flow;

/// <summary>A named way from the present screen to another, or away from it.</summary>
public sealed class ActionNode
{
    /// <summary>The parameter that tells a screen by which action it was reached.</summary>
    public const string ActionParam = "ACTION";

    /// <summary>The parameter that tells a screen which one was on top before.</summary>
    public const string FromParam = "FROM";

    public ActionNode(
        string key, string view, bool loading = false, bool popup = false, bool reload = false, bool reposition = true, bool overlay = true,
        bool unstackAllPopup = false, bool unstackPreviousPopup = false, bool queue = false)
    {
        Key = key;
        View = view;
        Loading = loading;
        Popup = popup;
        Reload = reload;
        Reposition = reposition;
        Overlay = overlay;
        UnstackAllPopup = unstackAllPopup;
        UnstackPreviousPopup = unstackPreviousPopup;
        Queue = queue;
        AddParameter(ActionParam, key);
    }

    public ActionNode(XmlElement element) : this(
        element.GetAttribute("key"), element.GetAttribute("view"), element.GetFlag("loading"), element.GetFlag("popup"), element.GetFlag("reload"),
        element.GetFlag("reposition", true), element.GetFlag("overlay", true), element.GetFlag("unstackAllPopup"),
        element.GetFlag("unstackPreviousPopup"), element.GetFlag("queue"))
    {
        foreach (var parameter in element.ChildrenNamed("parameter"))
            if (parameter.GetAttribute("key") is { Length: > 0 } key) AddParameter(key, parameter.InnerText);
    }

    public string Key { get; }

    /// <summary>The key of the screen to go to; empty to leave the present one for that below.</summary>
    public string View { get; }

    /// <summary>Covers the change with the loading screen; what is left is unloaded before the next screen loads.</summary>
    public bool Loading { get; }

    /// <summary>Puts a fresh copy in place of the screen when it is shown already.</summary>
    public bool Reload { get; }

    /// <summary>Opens the screen over the present one in place of all.</summary>
    public bool Popup { get; }

    /// <summary>Puts the screen at the depth that its place in the stack asks for.</summary>
    public bool Reposition { get; }

    /// <summary>Shows the overlay behind a popup.</summary>
    public bool Overlay { get; }

    /// <summary>Waits for its turn when a change is under way, in place of being dropped.</summary>
    public bool Queue { get; }

    /// <summary>For popups: first takes away every screen but the lowest.</summary>
    public bool UnstackAllPopup { get; }

    /// <summary>For popups: first takes away the one on top.</summary>
    public bool UnstackPreviousPopup { get; }

    /// <summary>What the screen is told.</summary>
    public Dictionary<string, object?> Parameters { get; } = new(StringComparer.Ordinal);

    /// <summary>Adds a parameter; the first value of a key stays.</summary>
    public void AddParameter(string key, object? value)
    {
        if (!Parameters.TryAdd(key, value)) Log.Info($"A parameter with the key {key} already exists in the action {Key}");
    }

    public object? GetParameter(string key) => Parameters.GetValueOrDefault(key);
}
