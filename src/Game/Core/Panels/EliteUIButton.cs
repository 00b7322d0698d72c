using Orvel.Flow;
using Orvel.UI.Components;

namespace Orvel.Racing.Core;

/// <summary>A button whose icon changes while it is pressed, and which can lead to another screen.</summary>
public partial class EliteUIButton : UIButton
{
    /// <summary>Firing triggers the button's action, if it has one.</summary>
    [Copied] public bool m_ShouldTriggerAction = true;

    /// <summary>The icon at rest; empty leaves it as it is.</summary>
    [Copied] public string m_IconUpSpriteName = "";

    /// <summary>The icon under a finger.</summary>
    [Copied] public string m_IconDownSpriteName = "";

    public override bool OnButtonDown()
    {
        var isTaken = base.OnButtonDown();
        if (IsActive && IsEnabled) SwitchIconSprite(m_IconDownSpriteName);
        return isTaken;
    }

    public override void OnButtonUp()
    {
        base.OnButtonUp();
        SwitchIconSprite(m_IconUpSpriteName);
    }

    public override void OnButtonFire()
    {
        base.OnButtonFire();
        SwitchIconSprite(m_IconUpSpriteName);
        if (m_ShouldTriggerAction && !string.IsNullOrEmpty(ActionKey)) FlowManager.Instance.TriggerAction(ActionKey);
    }

    public override void OnButtonCancel()
    {
        base.OnButtonCancel();
        SwitchIconSprite(m_IconUpSpriteName);
    }
}
