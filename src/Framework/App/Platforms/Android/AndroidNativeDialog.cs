using Orvel.Core;
using Orvel.Localization;

namespace Orvel.Platforms.Android;

/// <inheritdoc/>
public sealed class AndroidNativeDialog : INativeDialog
{
    private const string Delimiter = ":";

    private readonly SortedList<int, NativeDialogButton> _buttons = [];
    private readonly PluginObject _javaObject = new("com.orvel.platforms.android.AndroidDialog");
    private readonly List<int> _shownButtons = [];

    public AndroidNativeDialog() => _javaObject.Call("setProxy", (Action<int>)OnPlacePressed);

    public bool IsCancellable
    {
        set => _javaObject.Call("setCancelable", value);
    }

    public bool IsLocalized { get; set; }

    public string? Message { get; set; }

    public string? Title { get; set; }

    public void AddButton(NativeDialogButton button)
    {
        ArgumentNullException.ThrowIfNull(button);
        _buttons[button.Index] = button;
    }

    public void Show()
    {
        _javaObject.Call("setMessage", Localize(Message));
        _javaObject.Call("setTitle", Localize(Title));
        if (_buttons.Count == 0) _javaObject.Call("setDismissable", false);
        else _javaObject.Call("setButtons", string.Join(Delimiter, TakeButtonTexts()), Delimiter);
        _javaObject.Call("run");
    }

    public void Hide() => _javaObject.Call("dismiss");

    /// <summary>Runs the action of the button with that index, if there is one.</summary>
    public void OnButtonPressed(int index) => _buttons.GetValueOrDefault(index)?.Action?.Invoke();

    // The system counts the buttons that it shows; those without a text are not among them.
    private void OnPlacePressed(int place)
    {
        if ((uint)place < (uint)_shownButtons.Count) OnButtonPressed(_shownButtons[place]);
    }

    private string? Localize(string? text) =>
        IsLocalized && text is not null && CoreServices.TryGet<ILocalizationService>(out var service) ? service.GetText(text) : text;

    private List<string> TakeButtonTexts()
    {
        var texts = new List<string>();
        _shownButtons.Clear();
        foreach (var button in _buttons.Values)
        {
            if (string.IsNullOrEmpty(button.Text)) continue;
            texts.Add(button.Text);
            _shownButtons.Add(button.Index);
        }

        return texts;
    }
}
