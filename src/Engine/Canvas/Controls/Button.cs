namespace Orvel.Engine.UI;

/// <summary>A control that is clicked, or confirmed with a key.</summary>
public partial class Button : Selectable, IPointerClickHandler
{
    [Copied] public event Action? Clicked;

    public virtual void OnPointerClick(Pointer pointer) => Click();

    public override void OnSubmit() => Click();

    private void Click()
    {
        if (IsInteractable) Guard.Raise(Clicked);
    }
}
