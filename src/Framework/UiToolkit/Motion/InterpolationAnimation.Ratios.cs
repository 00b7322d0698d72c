namespace Orvel.UI.Animations;

/// <summary>How a way begins and ends.</summary>
public enum InterpolationEaseInOutType
{
    Linear = 0,

    /// <summary>Begins and ends softly.</summary>
    Quad = 1,

    /// <summary>Begins softly.</summary>
    Expo = 2,

    /// <summary>Begins very softly.</summary>
    Cubique = 3,

    /// <summary>Ends softly.</summary>
    QuadEaseOut = 4,
}

// The numbers behind the way.
public sealed partial class InterpolationAnimation
{
    /// <summary>How far a value has come between two others, 0 to 1, with its ease.</summary>
    public static float GetInterpolationRatio(float startValue, float endValue, float currentValue, InterpolationEaseInOutType type)
    {
        var ratio = Numbers.Clamp01((currentValue - startValue) / (endValue - startValue));
        return Numbers.Clamp01(type switch
        {
            InterpolationEaseInOutType.Quad => 0.5f - 0.5f * MathF.Cos(MathF.PI * ratio),
            InterpolationEaseInOutType.Expo => ratio * ratio,
            InterpolationEaseInOutType.Cubique => ratio * ratio * ratio,
            InterpolationEaseInOutType.QuadEaseOut => 2f * ratio - ratio * ratio,
            _ => ratio,
        });
    }

    /// <summary>A point between two others; it never lies beyond them.</summary>
    public static Vector3 GetInterpolationVector3(Vector3 oldValue, Vector3 newValue, float ratio) =>
        Vector3.Lerp(oldValue, newValue, Numbers.Clamp01(ratio));

    /// <summary>The same angle between 0 and 360.</summary>
    public static float GetUniversalAngle(float currentAngle) => Numbers.Repeat(currentAngle, 360f);

    public static Vector3 GetUniversalAngles(Vector3 currentAngle) =>
        new(GetUniversalAngle(currentAngle.X), GetUniversalAngle(currentAngle.Y), GetUniversalAngle(currentAngle.Z));

    /// <summary>An angle from which another is reached the short way: 350 becomes -10 on the way to 10.</summary>
    public static float GetUniversalAngle(float currentAngle, float otherAngle)
    {
        var angle = GetUniversalAngle(currentAngle);
        if (MathF.Abs(angle - otherAngle) <= 180f) return angle;
        return angle switch { > 180f => angle - 360f, < 180f => angle + 360f, _ => angle };
    }

    public static Vector3 GetUniversalAngles(Vector3 currentAngle, Vector3 otherAngle) =>
        new(GetUniversalAngle(currentAngle.X, otherAngle.X),
            GetUniversalAngle(currentAngle.Y, otherAngle.Y), GetUniversalAngle(currentAngle.Z, otherAngle.Z));
}
