namespace Orvel.UI.Animations;

/// <summary>Points for tweens to follow.</summary>
public sealed partial class TweenPath : Component
{
    [Copied] private Vector3[] _pathPoints = [];

    /// <summary>The points are in this object's own space, not in the world.</summary>
    [Copied] public bool IsLocal { get; set; }

    [Copied] public string PathName { get; set; } = "";

    /// <summary>A copy of the points, in order.</summary>
    public Vector3[] PathPoints
    {
        get => [.. _pathPoints];
        set => _pathPoints = [.. value];
    }

    public Vector3[] GetWorldSpaceNodes() => IsLocal ? Array.ConvertAll(_pathPoints, Transform.TransformPoint) : PathPoints;
}
