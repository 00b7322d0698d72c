namespace Orvel.Racing.Menu;

/// <summary>Stands before its target. Near something tall it steps back in time and comes level with it, so that all of that fits into the view.</summary>
public sealed partial class ShowFollow : RigFollow
{
    /// <summary>The tall thing; null for none.</summary>
    [Copied] public Transform? Tall;

    /// <summary>The camera begins to step back when its target is so near to the tall thing, in tiles.</summary>
    [Copied] public float Reach = 3.4f;

    /// <summary>How far it stands from its target there, in tiles.</summary>
    [Copied] public float FarDistance = 5.2f;

    // So near to its middle the camera has all of its distance.
    private const float Inside = 1.2f;

    protected override Vector3 OffsetFor(in RigMoment moment)
    {
        if (!Tall.Exists() || Get<VirtualCamera>()?.Follow is not { } target) return FollowOffset;
        var distance = Vector3.Distance(target.Position.WithY(0f), Tall.Position.WithY(0f));
        var ratio = Numbers.InverseLerp(Reach, Inside, distance);
        return Vector3.Lerp(FollowOffset, new Vector3(0f, FollowOffset.Y, -FarDistance), ratio * ratio * (3f - 2f * ratio));
    }
}
