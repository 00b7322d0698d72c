using Orvel.Core;
using Orvel.Localization;

namespace Orvel.Flow.Views;

/// <summary>A message with a title and up to two buttons, all of them plain texts.</summary>
public partial class DialogView : View
{
    /// <summary>The title above a message.</summary>
    [Copied] public TextMesh? Title;

    /// <summary>The message below a title.</summary>
    [Copied] public TextMesh? Message;

    /// <summary>Shows the title or the message when it is alone.</summary>
    [Copied] public TextMesh? SingleMessage;

    [Copied] public TextMesh? YesButton;

    [Copied] public TextMesh? NoButton;

    public override void OnViewLoaded(Dictionary<string, object?>? parameters)
    {
        base.OnViewLoaded(parameters);
        var title = GetLocalizedText(parameters, "TITLE");
        var message = GetLocalizedText(parameters, "MESSAGE");
        if (title.Length == 0 || message.Length == 0)
        {
            SetText(SingleMessage, title + message);
        }
        else
        {
            SetText(Title, title);
            SetText(Message, message);
        }

        SetText(YesButton, GetLocalizedText(parameters, "YES_BUTTON"));
        SetText(NoButton, GetLocalizedText(parameters, "NO_BUTTON"));
    }

    protected override void OnCreate()
    {
        base.OnCreate();
        foreach (var label in (TextMesh?[])[Title, Message, SingleMessage, YesButton, NoButton])
            if (label.Exists()) label.Text = "";
    }

    /// <summary>Returns a text parameter with each "\n" turned into a line break, or an empty string when there is none.</summary>
    protected virtual string GetText(Dictionary<string, object?>? parameters, string key) =>
        parameters?.GetValueOrDefault(key) is string text ? text.Replace("\\n", "\n", StringComparison.Ordinal) : "";

    /// <summary>Sets the text of a label. Does nothing when there is no label or the text is empty.</summary>
    protected virtual void SetText(TextMesh? label, string text)
    {
        if (label.Exists() && text.Length > 0) label.Text = text;
    }

    private string GetLocalizedText(Dictionary<string, object?>? parameters, string key)
    {
        var text = GetText(parameters, key);
        var isKey = text.Length > 0 && parameters?.GetValueOrDefault("IS_LOCALIZED") is true;
        return isKey ? CoreServices.Get<ILocalizationService>()?.GetText(text, text) ?? text : text;
    }
}
