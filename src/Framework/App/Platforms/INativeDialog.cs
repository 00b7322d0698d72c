namespace Orvel.Platforms;

/// <summary>A message box of the system's own.</summary>
public interface INativeDialog
{
    /// <summary>The player may close it without pressing a button.</summary>
    bool IsCancellable { set; }

    /// <summary>Title and message are keys of texts in the player's language. Buttons never are.</summary>
    bool IsLocalized { set; }

    string? Message { set; }

    string? Title { set; }

    /// <summary>Adds a button, in place of one with the same index.</summary>
    void AddButton(NativeDialogButton button);

    void Show();
}

/// <summary>A button of a message box; the boxes order them by index.</summary>
public sealed class NativeDialogButton(int index, string? text, Action? action)
{
    public int Index { get; } = index;

    public string? Text { get; } = text;

    public Action? Action { get; } = action;
}

/// <summary>The system's own sign that the app is busy.</summary>
public interface INativeSpinner;
