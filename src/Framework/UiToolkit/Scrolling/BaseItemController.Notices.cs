using Orvel.Analytics;
using Orvel.Audio;
using Orvel.TouchInput.Components;
using Orvel.UI.Components;

namespace Orvel.UI.Scrollers;

// What containers and touch areas tell.
public partial class BaseItemController
{
    public void PlayRandomSelectionSFX()
    {
        if (SFXSelectionItems.Count > 0) AudioManager.Instance?.PlaySFX(SFXSelectionItems[Randoms.Effects.Range(0, SFXSelectionItems.Count)]);
    }

    /// <summary>Passes on what a container tells: a button of its item, or its own state.</summary>
    public virtual void HandleItemContainerTouchEvents(ItemContainer container, object? args)
    {
        if (args is UIButton button)
        {
            if (LogButtonEvents && button.ButtonComponentState == ButtonComponentState.ButtonFire) OrvelTelemetry.LogEvent(container.ItemID);
            OnItemContainerButtonClick(button);
            return;
        }

        switch (container.TouchState)
        {
            case ItemContainerTouchStates.TouchStart:
                OnItemContainerTouchStart(container);
                break;
            case ItemContainerTouchStates.TouchMove:
                OnItemContainerTouchMoved(container);
                break;
            case ItemContainerTouchStates.TouchEnd:
                OnItemContainerTouchEnd(container);
                break;
        }
    }

    /// <summary>A finger landed on the touch area. Answers whether the list takes it.</summary>
    public virtual bool OnTouchStart(ScrollTouchController area) => false;

    public virtual void OnTouchMoved(ScrollTouchController area)
    {
    }

    public virtual void OnTouchEnd(ScrollTouchController area)
    {
    }

    protected virtual void OnItemContainerTouchStart(ItemContainer container)
    {
    }

    protected virtual void OnItemContainerTouchMoved(ItemContainer container)
    {
    }

    protected virtual void OnItemContainerTouchEnd(ItemContainer container)
    {
    }

    protected virtual void OnItemContainerButtonClick(UIButton button) => NotifyObservers(button);

    protected virtual void AdjustItemContainerPosition()
    {
    }
}
