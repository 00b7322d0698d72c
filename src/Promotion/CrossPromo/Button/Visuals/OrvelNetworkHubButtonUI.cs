using Orvel.Advertising.Helpers;
using Orvel.TouchInput;
using Orvel.UI.Components;

namespace Orvel.CrossPromo;

/// <summary>What a finger taps of the hub's button.</summary>
public sealed class OrvelNetworkHubButtonUI : UIButton
{
    public override void OnButtonFire()
    {
        if (AdvertisementHelper.IsAttemptingToShowAd)
        {
            // Or it would stay pressed.
            OnButtonCancel();
            return;
        }

        base.OnButtonFire();
        OrvelNetworkHubButtonManager.Instance.OpenOrvelNetworkHub();
        TouchManager.Instance.CancelAllTouches();
    }
}
