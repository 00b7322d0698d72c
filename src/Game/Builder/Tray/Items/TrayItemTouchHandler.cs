namespace Orvel.Racing.Builder;

/// <summary>What a tray does when its items are tapped or pulled out. In most trays: nothing.</summary>
public class TrayItemTouchHandler
{
    public virtual void AddTrayItem(TrayItem item)
    {
    }

    public virtual void RemoveTrayItem(TrayItem item)
    {
    }

    public virtual void OnTapped(TrayItem item)
    {
    }

    public virtual void OnTrayItemSpawned(TrayItem item)
    {
    }

    public virtual void OnTrayPopulated()
    {
    }

    public virtual void CleanUp()
    {
    }
}
