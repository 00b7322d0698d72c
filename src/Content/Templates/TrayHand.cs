using Orvel.UI.Scrollers;
using Orvel.UI.Scrollers.Draggable;

namespace Orvel.Content.Templates;

/// <summary>Lets a toy that is pulled out of its tray grow towards the hand with a shadow below it, and shrink away when it is let go.</summary>
public sealed class TrayHand : ItemManager
{
    private const float LiftedSize = 1.25f;

    // Before everything else in the tray.
    private static readonly Vector3 s_forward = new(0f, 0f, -20f);

    private ItemContainer? _lifted;

    protected override void OnItemTouchDrag(ItemContainer container)
    {
        if (_lifted == container || container.Item is not { } toy) return;
        _lifted = container;
        container.Transform.LocalPosition += s_forward;
        var shadow = Widgets.AddSprite("Shadow", "Lifted", toy.Transform);
        shadow.Transform.LocalPosition = new Vector3(6f, -16f, 0.5f);
        toy.Transform.ScaleTo(LiftedSize, 0.25f).Ease(Ease.OutBack);
    }

    protected override void OnItemTouchDrop(ItemContainer container) => LetGo(container);

    protected override void OnItemTouchCancel(ItemContainer container) => LetGo(container);

    private void LetGo(ItemContainer container)
    {
        if (container is not DraggableItemContainer { HasBeenCloned: true } held || _lifted != container) return;
        _lifted = null;
        held.IsAnimating = true;
        held.Transform.ScaleTo(0f, 0.2f).Ease(Ease.InBack).Done(held.DestroyDraggableContainer);
    }
}
