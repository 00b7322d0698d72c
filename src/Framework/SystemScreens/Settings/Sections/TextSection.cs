using Orvel.Localization.Locales;
using Orvel.SystemUi;

namespace Orvel.Settings;

/// <summary>A row that unfolds into a long text in the player's language, which is set only when somebody wants to read it.</summary>
public abstract partial class TextSection : SettingsSection
{
    [Copied] public OTKTextContent? _textContent;

    // What the next opening shows; null when it is there already.
    private string? _keptText;
    private bool _isResizeRequested;

    protected abstract string BuildText(SettingsConfiguration configuration);

    protected override void Initialize(SettingsConfiguration configuration) => _keptText = BuildText(configuration);

    protected override void OnCreate() => _expandable?.OpenStarted += ShowKeptText;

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

    private void ShowKeptText()
    {
        if (_keptText is not null) _textContent?.SetContent(_keptText);
        _keptText = null;
    }

    private void OnLayoutCompleted() => _isResizeRequested = true;

    private void OnLocaleUpdated(Locale locale)
    {
        if (Configuration is null) return;
        Initialize(Configuration);
        ShowKeptText();
    }
}
