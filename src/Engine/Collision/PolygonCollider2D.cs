namespace Orvel.Engine;

/// <summary>A flat area with any outline.</summary>
public sealed partial class PolygonCollider2D : Collider2D
{
    /// <summary>The corners in order, in the object's own space. Set the array again after a change of its contents.</summary>
    [Copied]
    public Vector2[] Points
    {
        get;
        set
        {
            field = value;
            MarkReshaped();
        }
    } = [];

    private protected override ReadOnlySpan<Vector2> Corners => Points;
}
