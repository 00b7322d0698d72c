namespace Orvel.Racing.Grids;

/// <summary>Makes a brush of its object: while that is dragged, the builder's painter follows the finger.</summary>
public sealed partial class GridPainterComponent : GridObjectComponent
{
    /// <summary>The ground that it stands for. What is painted is the tray's choice.</summary>
    [Copied] public TerrainComponent.eTerrainType m_TerrainType;

    private GridPainter? Painter => StageElementsAccessor?.GameStateManager.IfExists()?.BuilderModeContext.IfExists()?.m_GridPainter;

    public override void OnObjectSelected()
    {
        base.OnObjectSelected();
        Painter?.OnTouchBegan(GridObject.m_TouchHandler.TouchEvent);
    }

    public override void OnObjectMoved()
    {
        base.OnObjectMoved();
        Painter?.OnTouchMoved(GridObject.m_TouchHandler.TouchEvent);
    }

    public override void OnObjectDeselected()
    {
        base.OnObjectDeselected();
        Painter?.OnTouchEnded(GridObject.m_TouchHandler.TouchEvent);
    }
}
