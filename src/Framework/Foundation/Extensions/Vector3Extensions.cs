namespace Orvel.Extensions;

public static class Vector3Extensions
{
    /// <summary>Stands for a position that isn't set.</summary>
    public static Vector3 NaN => Vectors.NotSet;

    /// <summary>True when any component is not a number.</summary>
    public static bool IsNaN(this Vector3 self) => IsNaN(self.X, self.Y, self.Z);

    public static bool IsNaN(this Vector2 self) => IsNaN(self.X, self.Y);

    public static bool IsNaN(float x, float y) => float.IsNaN(x) || float.IsNaN(y);

    public static bool IsNaN(float x, float y, float z) => float.IsNaN(x) || float.IsNaN(y) || float.IsNaN(z);

    /// <summary>Each component divided by that of the other vector.</summary>
    public static Vector3 InverseScale(this Vector3 self, Vector3 other) => self / other;
}
