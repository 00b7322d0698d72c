using Orvel.SystemUi;

namespace Orvel.Legal;

/// <summary>A button for one of the notice's links.</summary>
public sealed partial class LegalLink : Component, ILegalPopupUIElement
{
    [Copied] public OTKText? _text;
    [Copied] public OpenLinkButtonEffect? _buttonEffect;

    public void Setup(PopupItem item)
    {
        _text?.LocalizationKey = item.TextKey;
        if (_buttonEffect.Exists())
        {
            _buttonEffect.URL = item.UrlMap.Url;
            _buttonEffect.UseAgeGate = item.UseAgeGate;
            _buttonEffect.Tag = item.Tag;
        }
    }
}
