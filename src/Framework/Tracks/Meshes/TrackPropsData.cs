namespace Orvel.Gameplay.Tracks;

/// <summary>One kind of prop along a path.</summary>
public partial class TrackPropsData : Component
{
    /// <summary>The template of the props.</summary>
    [Copied] public TrackProp? PropsPrefab { get; set; }

    /// <summary>Moves each prop from its point of the path: right, up and forward, as the prop is turned.</summary>
    [Copied] public Vector3 TrackOffset { get; set; }

    /// <summary>The gap between two props, in length units.</summary>
    [Copied] public float SpacingOnTrack { get; set; }

    /// <summary>Where on the path props begin, as a share of its length.</summary>
    [Copied] public float StartRatio { get; set; }

    /// <summary>Where on the path props end, as a share of its length.</summary>
    [Copied] public float EndRatio { get; set; } = 1f;
}
