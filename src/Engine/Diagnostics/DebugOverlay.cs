namespace Orvel.Engine;

/// <summary>
/// Labels, buttons and windows for developers, over the whole picture. Nothing is kept: what should be seen is said anew in every frame.
/// Areas are in pixels from the upper left corner.
/// </summary>
public sealed class DebugOverlay
{
    private readonly List<OverlayItem> _items = [];
    private readonly Vector2[] _starts = new Vector2[TouchInput.MostFingers];

    /// <summary>What was said in this frame, in the order in which it is drawn.</summary>
    public IReadOnlyList<OverlayItem> Items => _items;

    /// <summary>Pixels for each unit of the areas that follow; back to 1 with each frame.</summary>
    public Vector2 Scale { get; set; } = Vector2.One;

    public void Label(Rect area, string text, OverlayStyle? style = null) => Add(OverlayKind.Label, Scaled(area), text, style, false);

    public void Box(Rect area, string text = "", OverlayStyle? style = null) => Add(OverlayKind.Box, Scaled(area), text, style, false);

    /// <summary>True in the frame in which a finger that was set down on the button is lifted from it.</summary>
    public bool Button(Rect area, string text, OverlayStyle? style = null)
    {
        var place = Scaled(area);
        bool isHeld = false, isPressed = false;
        foreach (var finger in Touches.Fingers)
        {
            if (!place.Contains(_starts[finger.Id]) || !place.Contains(FromTop(finger.Position))) continue;
            isHeld |= finger.IsDown;
            isPressed |= finger.Phase == FingerPhase.Ended;
        }

        Add(OverlayKind.Button, place, text, style, isHeld);
        return isPressed;
    }

    /// <summary>A box with a title that a finger can drag. Answers where it is now; give that back in the next frame.</summary>
    public Rect Window(Rect area, string title, OverlayStyle? style = null)
    {
        foreach (var finger in Touches.Fingers)
        {
            // The window follows its finger, so the place where that came down moves with it.
            if (finger.Phase != FingerPhase.Moved || !Scaled(area).Contains(_starts[finger.Id])) continue;
            var moved = new Vector2(finger.Delta.X, -finger.Delta.Y);
            _starts[finger.Id] += moved;
            area = area with { X = area.X + moved.X / Scale.X, Y = area.Y + moved.Y / Scale.Y };
        }

        Box(area, title, style);
        return area;
    }

    /// <summary>
    /// Where a finger presses the button with that text, in one line or several, in pixels from the lower left corner; for scripts and tests.
    /// </summary>
    public Vector2? PressPointOf(string text)
    {
        foreach (var item in _items)
            if (item.Kind == OverlayKind.Button && item.Text.Replace('\n', ' ') == text) return FromTop(item.Area.Center);
        return null;
    }

    internal void BeginFrame()
    {
        _items.Clear();
        Scale = Vector2.One;
        foreach (var finger in Touches.Fingers)
            if (finger.Phase == FingerPhase.Began) _starts[finger.Id] = FromTop(finger.Position);
    }

    private void Add(OverlayKind kind, Rect area, string text, OverlayStyle? style, bool isHeld) =>
        _items.Add(new OverlayItem(kind, area, text, style ?? OverlayStyle.Usual, isHeld));

    private Rect Scaled(Rect area) => new(area.X * Scale.X, area.Y * Scale.Y, area.Width * Scale.X, area.Height * Scale.Y);

    private static Vector2 FromTop(Vector2 position) => position with { Y = Screen.Height - position.Y };
}
