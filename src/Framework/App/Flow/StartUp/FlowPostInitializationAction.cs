using Orvel.Initialization;

namespace Orvel.Flow.Initialization;

/// <summary>Shows the first screen. Put it before the other actions: one that fails keeps those behind it from running.</summary>
public sealed partial class FlowPostInitializationAction : ScriptableAction
{
    public override void Invoke()
    {
        if (!FlowManager.IsInstanceNull) FlowManager.Instance.LaunchFromScene(Scenes.Active, true);
    }
}
