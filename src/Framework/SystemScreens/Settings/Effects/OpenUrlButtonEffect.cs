using Orvel.Core;
using Orvel.Platforms;
using Orvel.SystemUi;
using Orvel.WebViews;

namespace Orvel.Settings;

/// <summary>Opens one of the configuration's pages.</summary>
public partial class OpenUrlButtonEffect : AgeGateButtonEffect
{
    [Copied] public SettingsUrlType _urlType;
    [Copied] public bool _useNativeWebView = true;

    /// <summary>A script for the page, where the web view can run one.</summary>
    [Copied] public TextAsset? _javascript;

    protected virtual string Url => Configuration?.GetUrl(_urlType) ?? "";

    /// <summary>Hands a web page to the system.</summary>
    public static void OpenUrl(string? url)
    {
        if (WebAddress.IsPage(url)) CoreServices.Get<IPlatformService>()?.UriHandler.Open(url);
    }

    public void OpenUrl()
    {
        if (Url.Length == 0) return;
        if (_useNativeWebView) OpenNativeWebView(Url);
        else OpenUrl(Url);
    }

    public void OpenNativeWebView(string url) =>
        NativeWebViewManager.Instance.OpenNativeWebView(url, _javascript?.Text is { Length: > 0 } source ? NativeWebViewOption.Javascript(ProcessJavascript(source)) : null);

    public virtual string ProcessJavascript(string source) => source;

    protected override bool ArePreconditionsSatisfied() => NetworkReachabilityDialog.EvaluateConnectivity(null);

    protected override void OnAgeGateSuccess() => OpenUrl();
}
