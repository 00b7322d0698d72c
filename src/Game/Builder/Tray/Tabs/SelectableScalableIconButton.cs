namespace Orvel.Racing.Builder;

/// <summary>A button that stays selected once it has fired.</summary>
public sealed partial class SelectableScalableIconButton : ScalableIconButton
{
    [Copied] public string m_SelectedSpriteName = "", m_UpSpriteName = "", m_DownSpriteName = "";

    [UniqueListeners] public partial event Action<SelectableScalableIconButton>? OnButtonSelectedCallback;

    public bool IsSelected { get; private set; }

    public void SetSelected(bool selected)
    {
        IsSelected = selected;
        (ButtonUpSpriteName, ButtonDownSpriteName) = selected ? (m_SelectedSpriteName, m_SelectedSpriteName) : (m_UpSpriteName, m_DownSpriteName);
        RefreshVisualStartState();
    }

    public override bool OnButtonDown() => !IsSelected && base.OnButtonDown();

    public override void OnButtonFire()
    {
        base.OnButtonFire();
        SetSelected(true);
        m_OnButtonSelectedCallback?.Invoke(this);
    }

    protected override void OnDestroy()
    {
        base.OnDestroy();
        m_OnButtonSelectedCallback = null;
    }
}
