namespace Orvel.Racing.Menu;

/// <summary>The list that a carousel shows.</summary>
public partial class TDScrollData : Component
{
    public List<TDScrollItem> ScrollItems { get; } = [];

    public int ScrollItemCount => ScrollItems.Count;

    public virtual void Initialize() => PopulateScrollItemsList();

    public virtual void CleanUp() => CleanUpScrollItems();

    public TDScrollItem? GetItemById(string itemId) => ScrollItems.Find(item => item.itemId == itemId);

    protected override void OnDestroy() => CleanUp();

    protected virtual void PopulateScrollItemsList()
    {
    }

    protected virtual void CleanUpScrollItems()
    {
        foreach (var item in ScrollItems) item.CleanUp();
    }
}
