using Orvel.Authentication;
using Orvel.Core;
using Orvel.Engine.UI;

namespace Orvel.Settings;

/// <summary>A label that is only there on the maker's own devices.</summary>
public sealed partial class InternalDeviceText : Component
{
    [Copied] public Label? _text;

    public static string GetDeviceInfo() =>
        CoreServices.Get<IAuthenticationService>() is { IsAuthenticated: true } ? "This is an internal device" : "";

    protected override void OnCreate()
    {
        if (!_text.Exists()) return;
        _text.Text = GetDeviceInfo();
        _text.SceneObject.SetActive(_text.Text.Length > 0);
    }
}
