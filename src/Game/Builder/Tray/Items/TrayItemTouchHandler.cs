namespace Orvel.Racing.Builder;

/// <summary>Handles a tray's items when they are tapped or dragged out. This base class does nothing.</summary>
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
