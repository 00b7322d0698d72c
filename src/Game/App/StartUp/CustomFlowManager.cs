using Orvel.Flow;
using Orvel.Patterns.Singleton;

namespace Orvel.Racing.Core;

/// <summary>What the game's screens ask about the flow, also while the flow manager is in the middle of a change or not there at all.</summary>
public sealed class CustomFlowManager : SingletonComponent<CustomFlowManager>
{
    private const string FlowDataPath = "XML/Flow";

    private FlowManagerXMLData? _flowData;

    /// <summary>True when a screen was opened by itself, without one before it.</summary>
    public static bool IsStandalone => FlowManager.IsInstanceNull || FlowManager.Instance.LastActiveViewKey.Length == 0;

    private static ViewNode? CurrentViewNode => FlowManager.IsInstanceNull ? null : FlowManager.Instance.CurrentViewNode;

    /// <summary>Reports that the loading screen is gone: from where the player came, and where he is now.</summary>
    public static void SendCloseLoadingTelemetryEvent()
    {
        if (CurrentViewNode is { Key.Length: > 0 } node && !IsStandalone) Telemetry.CloseLoading(FlowManager.Instance.LastActiveViewKey, node.Key);
    }

    /// <summary>An action of the present screen or of all screens, or null.</summary>
    public ActionNode? GetActionNode(string actionKey) =>
        CurrentViewNode?.GetAction(actionKey) ?? _flowData!.FlowActions.GetValueOrDefault(actionKey);

    protected override void Initialize()
    {
        _flowData = FlowManager.Load(FlowDataPath);
        base.Initialize();
    }
}
