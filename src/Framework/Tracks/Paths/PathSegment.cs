namespace Orvel.Gameplay.Tracks;

/// <summary>One stretch of a path's polyline, in the path's own space where nothing else is said.</summary>
public sealed class PathSegment
{
    /// <summary>The first point of the stretch in the polyline.</summary>
    public int StartIndex { get; set; }

    /// <summary>The last point of the stretch, which is also the first of the next one.</summary>
    public int EndIndex { get; set; }

    /// <summary>The middle of the padded box around the stretch.</summary>
    public Vector3 BoundsCenter { get; set; }

    public Vector3 BoundsSize { get; set; }

    public float StartRatio { get; set; }

    public float EndRatio { get; set; }

    /// <summary>The point from which all distances to the stretch are measured.</summary>
    public Vector3 MiddlePoint { get; set; }

    /// <summary>The path's up at <see cref="StartRatio"/>.</summary>
    public Vector3 Normal { get; set; }

    public Vector3 LocalForwardVector { get; set; }

    /// <summary>The direction in the world at the time when the stretch was made.</summary>
    public Vector3 WorldForwardVector { get; set; }

    public void Initialize(Vector3 boundsCenter, Vector3 boundsSize, int startIndex, int endIndex, float startRatio, float endRatio,
        Vector3 middlePoint, Vector3 localForwardVector, Vector3 worldForwardVector, Vector3 normal)
    {
        BoundsCenter = boundsCenter;
        BoundsSize = boundsSize;
        StartIndex = startIndex;
        EndIndex = endIndex;
        StartRatio = startRatio;
        EndRatio = endRatio;
        MiddlePoint = middlePoint;
        Normal = normal;
        LocalForwardVector = localForwardVector;
        WorldForwardVector = worldForwardVector;
    }
}
