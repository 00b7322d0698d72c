namespace Orvel.Racing.Menu;

/// <summary>Goes along with its target. While that drives through something tall, the camera stands beside it and only turns.</summary>
public sealed partial class ShowFollow : RigFollow
{
    /// <summary>The tall thing; null for none.</summary>
    [Copied] public Transform? Tall;

    /// <summary>Where the camera stands beside the tall thing, in tiles to the right, upwards and forward of it, as the target looks.</summary>
    [Copied] public Vector3 Beside = new(0f, 1.25f, -2.8f);

    /// <summary>The camera begins to leave its target when that is so near to the tall thing, in tiles.</summary>
    [Copied] public float Reach = 3f;

    // So near to its middle the camera stands beside it.
    private const float Inside = 1.3f;

    protected override Vector3 OffsetFor(in RigMoment moment)
    {
        if (!Tall.Exists() || Get<VirtualCamera>()?.Follow is not { } target) return FollowOffset;
        var way = Tall.Position - target.Position;
        var ratio = Numbers.InverseLerp(Reach, Inside, way.WithY(0f).Length());
        return Vector3.Lerp(FollowOffset, Quaternion.Conjugate(target.Rotation).Rotate(way) + Beside, Numbers.Smooth(ratio));
    }
}
