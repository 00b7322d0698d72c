using Orvel.SystemUi;

namespace Orvel.Settings;

/// <summary>A row that unfolds into a long text, which is set only when somebody wants to read it.</summary>
public abstract partial class TextSection : SettingsSection
{
    [Copied] public OTKTextContent? _textContent;

    /// <summary>What the next opening shows; null when it is there already.</summary>
    protected string? KeptText { get; set; }

    protected override void OnCreate() => _expandable?.OpenStarted += ShowKeptText;

    protected void ShowKeptText()
    {
        if (KeptText is not null) _textContent?.SetContent(KeptText);
        KeptText = null;
    }
}
