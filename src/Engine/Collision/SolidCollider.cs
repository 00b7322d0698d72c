namespace Orvel.Engine;

/// <summary>A collider with a solid volume: what rays and boxes meet.</summary>
public abstract class SolidCollider : Collider
{
    private readonly PlacedHull _placed = new();
    private int _placedVersion = -1;

    /// <summary>The solid at its present place; null when there is none.</summary>
    internal PlacedHull? Solid
    {
        get
        {
            var toWorld = Transform.ToWorld;
            if (_placedVersion == Transform.Version) return _placed;
            if (Shape is not { } shape) return null;
            _placedVersion = Transform.Version;
            _placed.Place(shape, ShapeToLocal * toWorld);
            return _placed;
        }
    }

    private protected abstract ConvexHull? Shape { get; }

    private protected virtual Matrix4x4 ShapeToLocal => Matrix4x4.Identity;

    public override Vector3 ClosestPoint(Vector3 point) => Solid?.ClosestTo(point) ?? Transform.Position;

    /// <summary>Tests a ray against this collider alone. A ray that starts inside meets nothing.</summary>
    public bool CastRay(Ray ray, out RayHit hit, float length = float.PositiveInfinity)
    {
        hit = default;
        if (!IsActiveAndEnabled || Solid is not { } solid) return false;
        if (!solid.Clip(ray, out var distance, out _, out var normal) || !(distance >= 0f && distance <= length)) return false;
        hit = new RayHit(this, ray.PointAt(distance), normal, distance);
        return true;
    }

    private protected void MarkReshaped()
    {
        _placedVersion = -1;
        if (Slot >= 0) MarkMoved();
    }
}
