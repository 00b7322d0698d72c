using Orvel.Debugging;
using Orvel.Flow;

namespace Orvel.Videos.Views;

public static class VideoPlayerViewFlow
{
    public const string DebugTag = "Videos";

    public static void TriggerAction(string? actionKey, Dictionary<string, object?>? parameters)
    {
        if (string.IsNullOrEmpty(actionKey)) Vudiror.LogWarningFormat(DebugTag, "[{0}] Flow action key is null or empty.", DebugTag);
        else FlowManager.Instance.TriggerAction(actionKey, parameters);
    }
}
