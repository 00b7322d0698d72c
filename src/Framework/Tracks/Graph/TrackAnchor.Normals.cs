namespace Orvel.Gameplay.Tracks;

// Conversions between a direction in the horizontal plane and its angle in degrees, for tools.
public partial class TrackAnchor
{
    // A mirrored anchor has mirrored directions.
    private Vector2 Mirroring
    {
        get
        {
            var scale = Transform.WorldScale;
            return new Vector2(scale.X < 0f ? -1f : 1f, scale.Z < 0f ? -1f : 1f);
        }
    }

    public static Vector2 AngleToNormal(float angle)
    {
        var (sin, cos) = MathF.SinCos(angle * Numbers.DegreesToRadians);
        return new Vector2(cos, sin).Normalized();
    }

    public static float NormalToAngle(Vector2 normal) => MathF.Atan2(normal.Y, normal.X) * Numbers.RadiansToDegrees;

    public void SetLocalNormal(float angle) => LocalNormal = AngleToNormal(angle);

    public void SetLocalNormal(Vector2 normal) => LocalNormal = normal;

    public float GetLocalNormalAngle() => NormalToAngle(LocalNormal);

    public Vector2 GetWorldNormal() => LocalNormal * Mirroring;

    public void SetWorldNormal(float angle) => LocalNormal = AngleToNormal(Transform.Euler.Y + angle) * Mirroring;

    public float GetWorldNormalAngle() => NormalToAngle(GetWorldNormal()) - Transform.Euler.Y;
}
