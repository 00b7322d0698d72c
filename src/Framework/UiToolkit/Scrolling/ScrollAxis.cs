namespace Orvel.UI.Scrollers;

/// <summary>
/// The direction of a list. Items run down, or to the right, and places count in that direction, so that one rule serves both.
/// </summary>
public readonly record struct ScrollAxis(bool IsVertical)
{
    /// <summary>The world's direction of the list: −1 down its y axis, 1 along its x axis.</summary>
    public float Sign => IsVertical ? -1f : 1f;

    /// <summary>How far down the list a point lies.</summary>
    public float Place(Vector3 point) => IsVertical ? -point.Y : point.X;

    public float Across(Vector3 point) => IsVertical ? point.X : point.Y;

    /// <summary>The length along the list of a box's size.</summary>
    public float Length(Vector3 size) => IsVertical ? size.Y : size.X;

    public Vector3 WithPlace(Vector3 point, float place) => IsVertical ? point with { Y = -place } : point with { X = place };

    public Vector3 WithAcross(Vector3 point, float across) => IsVertical ? point with { X = across } : point with { Y = across };
}
