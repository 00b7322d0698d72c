using System.Linq;
using System.Text;
using Orvel.Localization.Locales;
using Orvel.SystemUi;

namespace Orvel.Settings;

/// <summary>Questions and their answers, in the player's language.</summary>
public sealed class HowToPlaySection : TextSection
{
    private bool _isResizeRequested;

    /// <summary>A pair of which a text is missing leaves an empty line.</summary>
    public static string BuildText(OrderedDictionary<string, string> pairs)
    {
        var text = new StringBuilder();
        foreach (var (questionKey, answerKey) in pairs)
        {
            if (OTKText.GetLocalizedText(questionKey, null) is { Length: > 0 } question && OTKText.GetLocalizedText(answerKey, null) is { Length: > 0 } answer)
                text.AppendJoin("", question.Split('\n').Select(static line => $"<b>{line}</b>\n")).Append(answer).Append('\n');
            text.Append('\n');
        }

        return text.ToString().Trim('\n');
    }

    protected override void Initialize(SettingsConfiguration configuration) => KeptText = BuildText(configuration.HowToPlay);

    protected override void OnFrame()
    {
        if (_isResizeRequested && _expandable is { IsOpen: true }) _expandable.UpdateConstraints();
        _isResizeRequested = false;
    }

    protected override void RegisterDelegates()
    {
        _textContent?.LayoutCompleted += OnLayoutCompleted;
        Localization?.LocaleUpdated += OnLocaleUpdated;
    }

    protected override void UnregisterDelegates()
    {
        _textContent?.LayoutCompleted -= OnLayoutCompleted;
        Localization?.LocaleUpdated -= OnLocaleUpdated;
    }

    private void OnLayoutCompleted() => _isResizeRequested = true;

    private void OnLocaleUpdated(Locale locale)
    {
        if (Configuration is null) return;
        Initialize(Configuration);
        ShowKeptText();
    }
}
