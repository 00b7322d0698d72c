namespace Orvel.UI.Scrollers;

// A copy shows the item in place of the container that it was made of. What the item knows of its visual must lead into the copy's then.
public partial class ItemContainer
{
    [Copied] private Collider? _itemCollider;
    [Copied] private SceneObject? _highlightItem;

    internal void NoteItemParts()
    {
        if (_scrollDataItem.Exists())
        {
            _itemCollider = _scrollDataItem.ItemCollider;
            _highlightItem = _scrollDataItem._highlightItem;
        }
    }

    internal void ShowItemOf(ItemContainer source)
    {
        DetectButtons = source.DetectButtons;
        ScrollController = source.ScrollController;
        if (_scrollDataItem.Exists())
        {
            _scrollDataItem.ToBeDisplayed = Item;
            _scrollDataItem.ItemCollider = _itemCollider;
            _scrollDataItem._highlightItem = _highlightItem;
        }
    }
}
