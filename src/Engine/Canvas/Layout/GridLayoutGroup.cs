namespace Orvel.Engine.UI;

/// <summary>What decides how many columns a grid has.</summary>
public enum GridConstraint
{
    /// <summary>As many as fit.</summary>
    Flexible = 0,
    FixedColumnCount = 1,
    FixedRowCount = 2,
}

/// <summary>Puts its children into cells of one size, row by row from the upper left.</summary>
public sealed partial class GridLayoutGroup : LayoutGroup
{
    [Copied] public Vector2 CellSize = new(100f);

    /// <summary>The gaps between columns and between rows, in units.</summary>
    [Copied] public Vector2 Spacing;

    [Copied] public GridConstraint Constraint;

    /// <summary>How many columns or rows are fixed.</summary>
    [Copied] public int ConstraintCount = 2;

    private int Columns => Math.Clamp(Constraint switch
    {
        GridConstraint.FixedColumnCount => ConstraintCount,
        GridConstraint.FixedRowCount => RoundedUp(Children.Count, Math.Max(1, ConstraintCount)),
        _ => Numbers.ToInt((InnerSize(Axis.X) + Spacing.X + 0.001f) / MathF.Max(0.001f, CellSize.X + Spacing.X)),
    }, 1, Math.Max(1, Children.Count));

    public override void Arrange(Axis axis)
    {
        var columns = Columns;
        var start = StartOf(axis, LengthOf(axis, CountAlong(axis)));
        var cell = CellSize.Along(axis);
        for (var i = 0; i < Children.Count; i++)
            Put(Children[i], axis, start + (axis == Axis.X ? i % columns : i / columns) * (cell + Spacing.Along(axis)), cell);
    }

    protected override LayoutSize CalculateNeeds(Axis axis)
    {
        var isFree = axis == Axis.X && Constraint == GridConstraint.Flexible;
        var (least, most) = isFree ? (1, Children.Count) : (CountAlong(axis), CountAlong(axis));
        return new LayoutSize(LengthOf(axis, least) + Padding.Total(axis), LengthOf(axis, most) + Padding.Total(axis), -1f);
    }

    private static int RoundedUp(int count, int each) => (count + each - 1) / each;

    private int CountAlong(Axis axis) => axis == Axis.X ? Columns : RoundedUp(Children.Count, Columns);

    private float LengthOf(Axis axis, int cells) => MathF.Max(0f, cells * (CellSize + Spacing).Along(axis) - Spacing.Along(axis));
}
