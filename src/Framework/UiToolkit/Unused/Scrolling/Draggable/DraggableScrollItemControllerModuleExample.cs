using Orvel.UI.Components;

namespace Orvel.UI.Scrollers.Draggable;

/// <summary>For demo scenes: shows the events of a list in two text meshes, or logs them if these are missing.</summary>
public partial class DraggableScrollItemControllerModuleExample : ItemManager
{
    /// <summary>Shows what happens to items.</summary>
    [Copied] public TextMesh? SelectedItemId;

    /// <summary>Shows what happens to buttons inside items.</summary>
    [Copied] public TextMesh? SelectedButtonId;

    private bool _isScrolling;

    protected override void OnItemTouchBegin(ItemContainer container)
    {
        _isScrolling = false;
        Tell("OnItemTouchBegin: ", "Tap Begin: ", container);
    }

    protected override void OnItemTouchTap(ItemContainer container) => Tell("OnItemTouchTap: ", "Tap End: ", container);

    protected override void OnItemTouchDrop(ItemContainer container) => Tell("OnItemTouchDrop: ", "Drop: ", container);

    protected override void OnScrollTouchMove(ScrollTouchController area)
    {
        if (_isScrolling) return;
        _isScrolling = true;
        Write(SelectedItemId, "Tap Cancelled.", "****** DraggableScrollItemControllerModuleExample, OnScrollTouchMove.");
    }

    protected override void OnButtonDown(UIButton button) => Tell("OnButtonDown: ", "Button Down: ", button);

    protected override void OnButtonUp(UIButton button) => Tell("OnButtonUp: ", "Button Up: ", button);

    protected override void OnButtonFire(UIButton button) => Tell("OnButtonTap: ", "Button Tap: ", button);

    private void Tell(string call, string words, ItemContainer container) =>
        Write(SelectedItemId, words + container.ItemID, $"****** DraggableScrollItemControllerModuleExample, {call}{container.ItemID}");

    private void Tell(string call, string words, UIButton button)
    {
        var name = FormattableString.Invariant($"{button.Name}({button.UIButtonID})");
        Write(SelectedButtonId, words + name, $"****** ScrollItemControllerModuleExample, {call}{name}");
    }

    private void Write(TextMesh? text, string words, string line)
    {
        if (text.Exists()) text.Text = words;
        else Log.Info(line, this);
    }
}
