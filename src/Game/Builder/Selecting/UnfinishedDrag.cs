namespace Orvel.Racing.Builder;

/// <summary>
/// Takes over a piece that no child let go: its finger was taken away, or is still down. A new one goes back into the tray, any other to its
/// old place, and nothing has to make room for it.
/// </summary>
internal sealed class UnfinishedDrag : IGridObjectTouchBehaviour
{
    private Vector3 _place;
    private float _turn;

    public eGridObjectTouchPriority Priority => eGridObjectTouchPriority.NONE;

    /// <summary>Notes how a piece lies before it is lifted.</summary>
    public void Begin(GridObject piece)
    {
        _place = piece.Transform.Position.WithY(0f);
        _turn = piece.Transform.Euler.Y;
    }

    /// <summary>True when the piece lies on the board again.</summary>
    public bool TakeBack(GridObject piece, DeselectionChain chain)
    {
        var isNew = piece.DragStyle == GridObject.eDragStyle.FROM_TRAY;
        piece.GetGridObjectComponent<OverlapDetection>()?.ForgetOverlap();
        if (!isNew)
        {
            piece.Rotate(_turn - piece.Transform.Euler.Y, false);
            piece.Transform.Position = _place;
        }

        piece.OnDeselected();
        foreach (var component in piece.GetGridObjectComponents<GridObjectComponent>()) component.ForgetDrop();
        piece.StageElementsAccessor.GridHint.StopHint();
        chain.ProcessDeselectedTouchBehaviour(piece, this);
        if (!isNew) return GridObjectPlacement.HandleGridObjectPlacement(piece);
        var effects = piece.StageElementsAccessor.ParticleProvider;
        if (piece is not ProxyGridObject) effects?.GetParticleSystem(OverlapDetection.POOF_PARTICLE_NAME)?.Play(true, piece.Transform.Position);
        GridObjectPlacement.TryDestroyGridObject(piece, true);
        return false;
    }
}
