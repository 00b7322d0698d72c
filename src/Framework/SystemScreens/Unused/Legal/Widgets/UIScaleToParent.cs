using Orvel.Engine.UI;

namespace Orvel.Legal;

/// <summary>Keeps its rectangle as high as its parent's.</summary>
public sealed class UIScaleToParent : CanvasBehaviour, IRectObserver
{
    public void OnRectResized()
    {
        if (RectTransform.Parent is { } parent) RectTransform.SizeDelta = RectTransform.SizeDelta with { Y = parent.SizeDelta.Y };
    }
}
