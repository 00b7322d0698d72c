using Orvel.Flow;
using Orvel.Initialization;
using Orvel.SystemUi;

namespace Orvel.Racing.Core;

/// <summary>Lets the back button ask before the program ends.</summary>
public sealed partial class LaunchAndroidAction : ScriptableAction
{
    public override void Invoke()
    {
        if (!FlowManager.IsInstanceNull) FlowManager.Instance.AppQuitConfirmationDialog = new AppQuitConfirmationDialog();
    }
}
