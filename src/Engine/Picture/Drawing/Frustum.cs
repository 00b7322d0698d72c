namespace Orvel.Engine;

/// <summary>The space that a view sees, as six planes that look inwards.</summary>
internal readonly struct Frustum
{
    private readonly Vector4 _x, _y, _z, _w;
    private readonly Vector4 _near, _far;

    /// <summary>From a matrix that leads to x and y from −1 to 1 and z from 0 to 1.</summary>
    public Frustum(in Matrix4x4 view)
    {
        Vector4 x = Column(view.M11, view.M21, view.M31, view.M41), y = Column(view.M12, view.M22, view.M32, view.M42);
        Vector4 z = Column(view.M13, view.M23, view.M33, view.M43), w = Column(view.M14, view.M24, view.M34, view.M44);
        Vector4 left = w + x, right = w - x, bottom = w + y, top = w - y;
        _x = new Vector4(left.X, right.X, bottom.X, top.X);
        _y = new Vector4(left.Y, right.Y, bottom.Y, top.Y);
        _z = new Vector4(left.Z, right.Z, bottom.Z, top.Z);
        _w = new Vector4(left.W, right.W, bottom.W, top.W);
        _near = z;
        _far = w - z;
    }

    public static Frustum Of(Camera camera) => new(camera.WorldToCamera * camera.Projection);

    /// <summary>False only when the box is wholly outside one of the planes.</summary>
    public bool Sees(in Bounds box)
    {
        var center = box.Center;
        var half = box.Size * 0.5f;
        // Four planes at once: how far the box's nearest corner lies inside each.
        var inside = _x * center.X + _y * center.Y + _z * center.Z + _w +
            Vector4.Abs(_x) * half.X + Vector4.Abs(_y) * half.Y + Vector4.Abs(_z) * half.Z;
        return Vector4.Min(inside, Vector4.Zero) == Vector4.Zero && IsInside(_near, center, half) && IsInside(_far, center, half);
    }

    private static bool IsInside(Vector4 plane, Vector3 center, Vector3 half)
    {
        var normal = new Vector3(plane.X, plane.Y, plane.Z);
        return Vector3.Dot(normal, center) + plane.W + Vector3.Dot(Vector3.Abs(normal), half) >= 0f;
    }

    private static Vector4 Column(float x, float y, float z, float w) => new(x, y, z, w);
}
