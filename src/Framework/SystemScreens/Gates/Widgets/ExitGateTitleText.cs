using Orvel.SystemUi;

namespace Orvel.AgeGates;

/// <summary>The question for a shirt, with the name of the app that it leads to.</summary>
public sealed partial class ExitGateTitleText : Component
{
    [Copied] public OTKText? _appName;
    [Copied] public OTKText? _firstPartText;
    [Copied] public OTKText? _middlePart;
    [Copied] public OTKText? _endPart;

    public void SetText(string first, string appName, string middle, string end)
    {
        _appName?.SetValue(appName);
        _firstPartText?.SetValue(first.Replace("[APP_NAME]", appName, StringComparison.Ordinal));
        _middlePart?.SetValue(middle);
        _endPart?.SetValue(end);
    }
}
