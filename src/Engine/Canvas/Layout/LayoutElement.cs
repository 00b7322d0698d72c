namespace Orvel.Engine.UI;

/// <summary>Says what its object asks of a layout, in units; -1 leaves a wish to the object's picture, text or children.</summary>
public partial class LayoutElement : CanvasBehaviour, ILayoutElement
{
    [Copied] public float MinWidth = -1f;
    [Copied] public float MinHeight = -1f;
    [Copied] public float PreferredWidth = -1f;
    [Copied] public float PreferredHeight = -1f;

    /// <summary>The share of the room that is left over.</summary>
    [Copied] public float FlexibleWidth = -1f;

    [Copied] public float FlexibleHeight = -1f;

    /// <summary>The parent's group leaves the object alone.</summary>
    [Copied] public bool IgnoreLayout;

    public int LayoutPriority => 1;

    public LayoutSize Measure(Axis axis) =>
        axis == Axis.X ? new LayoutSize(MinWidth, PreferredWidth, FlexibleWidth) : new LayoutSize(MinHeight, PreferredHeight, FlexibleHeight);
}
