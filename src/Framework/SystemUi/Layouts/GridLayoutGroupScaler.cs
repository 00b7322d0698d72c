using Orvel.Engine.UI;

namespace Orvel.SystemUi;

/// <summary>Sizes the square cells of a grid with fixed columns to the width of another rectangle.</summary>
public sealed partial class GridLayoutGroupScaler : CanvasBehaviour, IRectObserver
{
    [Copied] public RectTransform? _parentRectTransform;

    /// <summary>The sizes that the grid was laid out with; zero takes the grid's own.</summary>
    [Copied] public Vector2 _initialCellSize;

    [Copied] public Vector2 _initialSpacing;

    private GridLayoutGroup? Grid => Get<GridLayoutGroup>();

    public void OnRectResized() => UpdateCellSize();

    public void UpdateCellSize()
    {
        if (Grid is not { Constraint: GridConstraint.FixedColumnCount, ConstraintCount: >= 1 and var columns } grid || !_parentRectTransform.Exists())
            return;
        // By the first gap: the one of now follows the cell, which would be another at each measuring.
        var cell = _parentRectTransform.Size.X / columns - 0.5f * columns * _initialSpacing.X;
        grid.CellSize = new Vector2(cell);
        if (_initialCellSize.X > 0f) grid.Spacing = _initialSpacing * (cell / _initialCellSize.X);
    }

    protected override void OnEnable() => BackupInitialValues();

    protected override void OnDisable() => RestoreInitialValues();

    private void BackupInitialValues()
    {
        if (Grid is not { } grid) return;
        if (_initialCellSize.Length() < 1e-5f) _initialCellSize = grid.CellSize;
        if (_initialSpacing.Length() < 1e-5f) _initialSpacing = grid.Spacing;
    }

    private void RestoreInitialValues()
    {
        if (Grid is { } grid)
        {
            grid.CellSize = _initialCellSize;
            grid.Spacing = _initialSpacing;
        }
    }
}
