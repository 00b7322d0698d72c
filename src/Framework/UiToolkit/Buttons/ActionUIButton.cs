using Orvel.Flow;

namespace Orvel.UI.Components;

/// <summary>A button that leads to another screen.</summary>
public partial class ActionUIButton : UIButton
{
    /// <summary>Whether the next screen joins those that are open or takes their place.</summary>
    [Copied] public SceneLoadingMode _sceneMode = SceneLoadingMode.Additive;

    public override void OnButtonFire()
    {
        base.OnButtonFire();
        if (!string.IsNullOrEmpty(ActionKey)) FlowManager.Instance.TriggerAction(ActionKey, loadingMode: _sceneMode);
    }
}
