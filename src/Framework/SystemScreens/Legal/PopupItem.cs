using System.Collections;
using Orvel.Extensions;
using Orvel.Localization;

namespace Orvel.Legal;

public enum LinkTag
{
    Undefined = 0,
    PrivacyPolicy = 1,
    Eula = 2,
}

/// <summary>A link of the notice.</summary>
/// <param name="TextKey">The key of its label, and its id in the modern message.</param>
public readonly record struct PopupItem(string TextKey, LocalizedUrl UrlMap, bool UseAgeGate, LinkTag Tag)
{
    public static PopupItem Read(Hashtable table) =>
        new(table.GetValue("Text", ""), new LocalizedUrl(table["URL"] as Hashtable),
            table.GetValue("UseAgeGate", true), table.GetValue("LinkTag", LinkTag.Undefined));
}

/// <summary>A part of the dialog that is made from a link.</summary>
public interface ILegalPopupUIElement
{
    void Setup(PopupItem item);
}
