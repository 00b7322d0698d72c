using Orvel.UI.Components;

namespace Orvel.Racing.Core;

/// <summary>A button that shows one object at rest and another under a finger.</summary>
public partial class ObjectSwapUIButton : UIButton
{
    /// <summary>Shown at rest.</summary>
    [Copied] public SceneObject? m_ButtonUpContainerObject;

    /// <summary>Shown while pressed.</summary>
    [Copied] public SceneObject? m_ButtonDownContainerObject;

    public override void RefreshVisualStartState()
    {
        base.RefreshVisualStartState();
        SetButtonVisuals(isDown: false);
    }

    public override bool OnButtonDown()
    {
        var isTaken = base.OnButtonDown();
        // A refused finger is never heard of again, and would leave the button down.
        SetButtonVisuals(isTaken);
        return isTaken;
    }

    public override void OnButtonUp()
    {
        base.OnButtonUp();
        SetButtonVisuals(isDown: false);
    }

    public override void OnButtonFire()
    {
        base.OnButtonFire();
        SetButtonVisuals(isDown: false);
    }

    public override void OnButtonCancel()
    {
        base.OnButtonCancel();
        SetButtonVisuals(isDown: false);
    }

    public void SetButtonVisuals(bool isDown)
    {
        m_ButtonDownContainerObject.IfExists()?.SetActive(isDown);
        m_ButtonUpContainerObject.IfExists()?.SetActive(!isDown);
    }
}
