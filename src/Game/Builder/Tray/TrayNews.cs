using Orvel.Saving;

namespace Orvel.Racing.Builder;

/// <summary>
/// Leads a child to what was won and hasn't been met in the tray yet: the tab beckons, then the button of a linked tray; the tray opens at it
/// and marks it.
/// </summary>
public sealed class TrayNews
{
    public const string SAVE_KEY = "TrayItemsSeen";

    // The builder's own entrance comes first, and so does a lesson.
    private const float Patience = 2f;

    private readonly GridTrayController _controller;
    private readonly HashSet<string> _seen = Load();
    private readonly HashSet<TrayTab> _beckoning = [];
    private List<string> _shown = [];
    private Tween _wait;

    internal TrayNews(GridTrayController controller)
    {
        _controller = controller;
        controller.OnTraySwitch += OnTraySwitch;
        if (!SaveManager.Instance.ContainsKey(SAVE_KEY)) MeetOldToys();
    }

    private static RewardItemContainer Rewards => GameStatus.Instance.RewardItemsContainer;

    /// <summary>For a child who knows everything that is won by now.</summary>
    public static void MarkAllAsSeen() => Save(Rewards.GetAllRewardIds(static item => item.IsAvailable));

    internal void CleanUp()
    {
        _wait.Kill();
        _controller.OnTraySwitch -= OnTraySwitch;
    }

    /// <summary>To be called before the tray shows.</summary>
    internal void OpenAtNewest(TrayData tray)
    {
        var newest = ItemsIn(tray).FindLastIndex(IsNew);
        if (newest >= 0) tray.LastKnownPositionIndex = newest;
    }

    private static HashSet<string> Load() => [.. SaveManager.Instance.Load(SAVE_KEY, "").Split(' ')];

    private static void Save(HashSet<string> seen) => SaveManager.Instance.Save(SAVE_KEY, string.Join(' ', seen));

    private bool IsNew(string id) =>
        !_seen.Contains(id) && Rewards.GetRewardItem(id) is { IsAvailable: true, m_InitialStatus: eRewardStatus.LOCKED };

    private bool HasNews(eGridTrayType tray) => _controller.GetTrayData(tray) is { } data && ItemsIn(data).Exists(IsNew);

    // What lies in a tray, in its order: a car once for each of its paints.
    private List<string> ItemsIn(TrayData tray)
    {
        List<string> items = [];
        foreach (var id in tray.ItemIds)
            if (_controller.m_GridTray.m_ScrollItemController.m_TrayItemDataAsset.GetTrayItemData(id)?.Skins is { Length: > 1 } skins)
                items.AddRange(skins);
            else items.Add(id);
        return items.FindAll(static id => Rewards.GetRewardItem(id) is null or { IsAvailable: true });
    }

    // Who has won something before the first visit comes from a version that kept no account of it: what lay under a tab is known by now.
    private void MeetOldToys()
    {
        foreach (var tab in _controller.m_TrayTabPanel.m_TrayTabs)
            if (_controller.GetTrayData(tab.m_TrayType) is { } tray) _seen.UnionWith(ItemsIn(tray).FindAll(IsNew));
        Save(_seen);
    }

    private void OnTraySwitch(eGridTrayType oldTray, eGridTrayType newTray)
    {
        _shown = _controller.GetTrayData(newTray) is { } tray ? ItemsIn(tray).FindAll(IsNew) : [];
        foreach (var item in _controller.m_GridTray.m_ScrollItemController.CachedTrayItems)
        {
            // What wasn't made beforehand gets its card a little later.
            if (item.TrayItemContainerVisual.Exists()) Mark(item);
            else item.OnTrayContainerVisualLoaded += Mark;
        }

        if (_shown.Count > 0)
        {
            _seen.UnionWith(_shown);
            Save(_seen);
        }

        BeckonLater();
    }

    private void Mark(TrayItem item) => item.TrayItemContainerVisual?.m_NewSign?.SetActive(_shown.Contains(item.SkinID ?? item.ItemId));

    private void BeckonLater()
    {
        _wait.Kill();
        _wait = Tweens.After(Patience, Beckon);
    }

    private void Beckon()
    {
        var open = _controller.GetTrayType();
        var link = _controller.GridTrayMappingAsset.GetTrayLink(open);
        if (link?.OtherThan(open) is { } other && HasNews(other)) _controller.m_GridTrayHeader.IfExists()?.StartHint(other);
        _beckoning.RemoveWhere(static tab => tab.IsSelected);
        foreach (var tab in _controller.m_TrayTabPanel.m_TrayTabs)
        {
            if (tab.IsSelected || _beckoning.Contains(tab) || !LeadsToNews(tab.m_TrayType)) continue;
            if (!tab.IsTouchEnabled) BeckonLater();
            else if (_beckoning.Add(tab)) tab.StartTabHint();
        }
    }

    private bool LeadsToNews(eGridTrayType tray) =>
        HasNews(tray) || (_controller.GridTrayMappingAsset.GetTrayLink(tray)?.OtherThan(tray) is { } other && HasNews(other));
}
