namespace Orvel.Racing.Debug;

/// <summary>The controls of a test scene: a column of buttons at the right, and the last lines of the log at the bottom.</summary>
public sealed class TestPanel : Behaviour
{
    private const int MostLines = 9;
    private const float Margin = 10f, ButtonWidth = 230f, ButtonHeight = 44f, LineHeight = 21f;

    // The frame rate has the corner.
    private const float LinesLeft = 190f;

    private static readonly OverlayStyle s_title = new() { FontSize = 20f, IsBold = true, Anchor = new Vector2(0.5f) };

    private readonly List<DebugUI.sActionButton> _buttons = [];
    private readonly List<string> _lines = [];

    public TestPanel With(string text, Action action)
    {
        _buttons.Add(new DebugUI.sActionButton(text, action));
        return this;
    }

    protected override void OnEnable() => Log.Written += OnLogged;

    protected override void OnDisable() => Log.Written -= OnLogged;

    protected override void OnFrame()
    {
        var area = new Rect(Screen.Width - Margin - ButtonWidth, Margin, ButtonWidth, ButtonHeight);
        Overlay.Box(area, Name, s_title);
        for (var i = 0; i < _buttons.Count; i++) _buttons[i].Draw(area with { Y = Margin + (i + 1) * (ButtonHeight + 4f) });
        lock (_lines)
            for (var i = 0; i < _lines.Count; i++)
                Overlay.Box(new Rect(LinesLeft, Screen.Height - (_lines.Count - i) * LineHeight, Screen.Width - LinesLeft, LineHeight), _lines[i]);
    }

    // Other threads write to the log too.
    private void OnLogged(LogLevel level, string message, object? about)
    {
        var line = $"  {message.ReplaceLineEndings(" ")}";
        lock (_lines)
        {
            if (_lines is [.., var last] && last == line) return;
            if (_lines.Count == MostLines) _lines.RemoveAt(0);
            _lines.Add(line);
        }
    }
}
