namespace Orvel.Gameplay.Tracks.Track.AttachedEvents;

/// <summary>A key that went down or up in a tool that places anchors.</summary>
public readonly record struct AnchorToolKey(Key Key, bool IsDown);

/// <summary>Binds a key of a tool to a function that finds a place for an anchor, and one that puts the anchor there.</summary>
public sealed class TrackAttachedAnchorHelper(
    Key shortcutKeyCode,
    Func<AnchorToolKey, TrackAttachedAnchorPosition?>? eventFunction,
    Action<TrackAttachedAnchor, TrackAttachedAnchorPosition?, bool>? appliedFunction,
    string functionName)
{
    public readonly Func<AnchorToolKey, TrackAttachedAnchorPosition?>? EventFunction = eventFunction;
    public readonly Action<TrackAttachedAnchor, TrackAttachedAnchorPosition?, bool>? AppliedFunction = appliedFunction;

    public Key ShortcutKeyCode { get; } = shortcutKeyCode;

    public string FunctionName { get; } = functionName;

    public bool IsBeingUsed { get; private set; }

    public TrackAttachedAnchorPosition? Output { get; private set; }

    public void ProcessHelperFunction(AnchorToolKey input)
    {
        if (!input.IsDown || input.Key != ShortcutKeyCode || EventFunction is null) return;
        Output = EventFunction(input);
        IsBeingUsed = true;
    }

    public void ApplyFunction(TrackAttachedAnchor? anchor)
    {
        if (anchor.Exists()) AppliedFunction?.Invoke(anchor, Output, IsBeingUsed);
    }

    public void CheckFunctionRelease(AnchorToolKey input)
    {
        if (input.IsDown || input.Key != ShortcutKeyCode) return;
        Output = null;
        IsBeingUsed = false;
    }
}
