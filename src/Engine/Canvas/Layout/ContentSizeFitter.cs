namespace Orvel.Engine.UI;

/// <summary>Makes its rectangle as large as the object's text, picture or children prefer.</summary>
public sealed partial class ContentSizeFitter : CanvasBehaviour, ILayoutController
{
    [Copied] public bool FitsWidth;

    [Copied] public bool FitsHeight;

    public bool ArrangesItself => true;

    public void Arrange(Axis axis)
    {
        if (axis == Axis.X ? FitsWidth : FitsHeight) RectTransform.SetSize(axis, Layout.SizeOf(RectTransform, axis).Preferred);
    }
}
