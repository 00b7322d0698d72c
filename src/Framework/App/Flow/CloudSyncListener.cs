using Orvel.Patterns.Observer;
using Orvel.Saving;

namespace Orvel.Flow;

/// <summary>Sends the player's data off after each change of screen.</summary>
public sealed class CloudSyncListener : Observer
{
    public bool AllowPushCloudValues { get; set; }

    public override void OnNotify(ISubject subject, object? args)
    {
        base.OnNotify(subject, args);
        if (!AllowPushCloudValues || subject is not FlowManager || args is not Dictionary<string, object?> parameters) return;
        if (parameters.ContainsKey(ActionNode.FromParam)) SaveManager.Instance.PushCloudValues();
    }

    protected override void OnFirstFrame()
    {
        base.OnFirstFrame();
        if (!FlowManager.IsInstanceNull) FlowManager.Instance.RegisterObserver(this);
    }

    protected override void OnDestroy()
    {
        base.OnDestroy();
        if (!FlowManager.IsInstanceNull) FlowManager.Instance.UnregisterObserver(this);
    }
}
