namespace Orvel.Engine.UI;

/// <summary>Keeps the group on its object from preferring more than a height; texts in it that fit themselves get smaller then.</summary>
public sealed partial class HeightLimit : CanvasBehaviour, ILayoutElement
{
    /// <summary>In units.</summary>
    [Copied] public float MostHeight = 100f;

    public int LayoutPriority => 1;

    public LayoutSize Measure(Axis axis) =>
        new(-1f, axis == Axis.Y && Get<LayoutGroup>()?.Measure(axis).Preferred > MostHeight ? MostHeight : -1f, -1f);
}
