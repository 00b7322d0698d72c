namespace Orvel.Content.Worlds;

/// <summary>The measures that the parts of the stadium share, in tiles.</summary>
internal static class StadiumSize
{
    public const float RadiusX = 12.8f;
    public const float RadiusZ = 10f;
    public const float Floor = 0.415f;
    public const float WallTop = 1.12f;

    /// <summary>The pictures on the wall, round the oval.</summary>
    public const int Panels = 36;

    public const int Rows = 4;
    public const float RowDepth = 0.6f;
    public const float RowHeight = 0.4f;

    /// <summary>Where people of a row stand, outwards from the wall and above the ground.</summary>
    public static Vector2 Row(float row) => new(0.2f + row * RowDepth, WallTop - 0.12f + row * RowHeight);

    /// <summary>A place of the oval; the share goes round once from 0 to 1.</summary>
    public static Vector3 At(float share, float outwards, float height) => RingMesh.PointAt(RadiusX, RadiusZ, share, outwards, height);

    /// <summary>The turn about the up direction of what looks inwards there, across the wall.</summary>
    public static float TurnAt(Vector3 place) => MathF.Atan2(-place.X / (RadiusX * RadiusX), -place.Z / (RadiusZ * RadiusZ)) * Numbers.RadiansToDegrees;
}
