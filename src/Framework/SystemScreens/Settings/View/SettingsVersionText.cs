using Orvel.Core;
using Orvel.Engine.UI;
using Orvel.Platforms.Applications;

namespace Orvel.Settings;

public sealed partial class SettingsVersionText : Component
{
    [Copied] public Label? _text;

    public static string GetAppVersion() =>
        CoreServices.Get<IApplicationService>() is { } app && !string.IsNullOrWhiteSpace(app.Version) && !string.IsNullOrWhiteSpace(app.Revision)
            ? $"{app.Version} {app.Revision}"
            : "dev";

    protected override void OnCreate() => _text?.Text = GetAppVersion();
}
