using System.Collections;
using Orvel.Extensions;

namespace Orvel.CrossPromo;

/// <summary>When the tray shows at one place of the app, and how.</summary>
public sealed class CrossPromoLocation(Hashtable? table = null)
{
    private readonly Hashtable _values = table ?? [];

    public enum FrequencyType
    {
        LAUNCHES = 0,
        GAME_LOOPS = 1,
    }

    public bool Enabled => _values.GetValue(nameof(Enabled), true);

    /// <summary>The place is passed over until the app was started so often.</summary>
    public int SkipUntilSessionCount => _values.GetValue(nameof(SkipUntilSessionCount), 0);

    /// <summary>What the next three count.</summary>
    public FrequencyType FrequencyCountType => _values.GetValue(nameof(FrequencyCountType), FrequencyType.LAUNCHES);

    /// <summary>Below it the tray starts out of sight, with its button.</summary>
    public int TrayHiddenUntilCount => _values.GetValue(nameof(TrayHiddenUntilCount), 2);

    /// <summary>Below it the tray starts closed.</summary>
    public int TrayClosedUntilCount => _values.GetValue(nameof(TrayClosedUntilCount), 0);

    /// <summary>From then on it starts open at every so many counts; never at 0.</summary>
    public int TrayOpenFrequency => _values.GetValue(nameof(TrayOpenFrequency), 1);

    /// <summary>How often it starts open in one run, and how often it is offered at all; 0 for no limit.</summary>
    public int MaxCountOpen => _values.GetValue("MaxCountTrayOpenPerSession", 0);

    public int MaxCountAvailable => _values.GetValue("MaxCountTrayAvailablePerSession", 0);

    public bool AllowTrayToClose => _values.GetValue(nameof(AllowTrayToClose), false);

    public CrossPromoUI.eScreenPosition TrayOrientation => _values.GetValue(nameof(TrayOrientation), CrossPromoUI.eScreenPosition.BOTTOM);

    public int CurrentCountTrayStartedOpen { get; set; }

    public int CurrentCountTrayWasAvailable { get; set; }

    public bool TrayIsAvailable => MaxCountAvailable == 0 || CurrentCountTrayWasAvailable < MaxCountAvailable;

    public bool TrayCanStartOpen => MaxCountOpen == 0 || CurrentCountTrayStartedOpen < MaxCountOpen;
}
