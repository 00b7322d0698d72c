using Orvel.Patterns.Singleton;

namespace Orvel.UI.Scrollers;

public delegate void IsUnlockedDelegate(string itemId, out bool isUnlocked);

public delegate void OnLoadDropItemDelegate(string itemId, out SceneObject? dropItem);

/// <summary>Tells lists which items may be taken, and makes what is dropped of them.</summary>
public partial class ScrollItemAssetManager : SingletonComponent<ScrollItemAssetManager>
{
    /// <summary>The folder of the templates of dropped items, among the resources.</summary>
    [Copied] public string PrefabPath = "";

    /// <summary>Off, those who listen to <see cref="OnLoadedDropItem"/> make the dropped items.</summary>
    [Copied] public bool UseDefaultLoadDropItem = true;

    /// <summary>Asks whether an item may be taken; without anybody to ask, all may.</summary>
    public event IsUnlockedDelegate? OnIsUnlocked;

    public event OnLoadDropItemDelegate? OnLoadedDropItem;

    public virtual bool IsUnlocked(string itemId)
    {
        var isUnlocked = true;
        OnIsUnlocked?.Invoke(itemId, out isUnlocked);
        return isUnlocked;
    }

    /// <summary>Makes what is dropped of an item; null when there is nothing for it.</summary>
    public virtual SceneObject? LoadDropItem(string itemId)
    {
        SceneObject? dropItem = null;
        if (!UseDefaultLoadDropItem) OnLoadedDropItem?.Invoke(itemId, out dropItem);
        else if (PrefabPath.Length > 0) dropItem = Resources.Load<SceneObject>($"{PrefabPath}/{itemId}")?.Clone();
        return dropItem;
    }
}
