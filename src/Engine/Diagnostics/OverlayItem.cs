namespace Orvel.Engine;

public enum OverlayKind
{
    Label,
    Box,
    Button,
}

/// <summary>One thing that the developers' overlay shows in this frame.</summary>
/// <param name="Area">In pixels of the picture; y counts down from the top, and the corner is the upper left one.</param>
/// <param name="IsHeld">A finger holds the button down.</param>
public readonly record struct OverlayItem(OverlayKind Kind, Rect Area, string Text, OverlayStyle Style, bool IsHeld);
