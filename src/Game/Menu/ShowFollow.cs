namespace Orvel.Racing.Menu;

/// <summary>Stands before its target. When that rises the camera steps back and comes level with it, so that a whole loop fits into the view.</summary>
public sealed partial class ShowFollow : RigFollow
{
    /// <summary>The target's height at which the camera is nearest, in tiles.</summary>
    [Copied] public float RestHeight = 0.6f;

    /// <summary>How much farther the camera stands for each tile that the target rises, as a part of its distance.</summary>
    [Copied] public float Retreat = 1.7f;

    /// <summary>The camera steps back no farther than this, in tiles.</summary>
    [Copied] public float MostDistance = 4.8f;

    protected override Vector3 OffsetFor(in RigMoment moment)
    {
        if (Get<VirtualCamera>()?.Follow is not { } target) return FollowOffset;
        var farther = 1f + MathF.Max(0f, target.Position.Y - RestHeight) * Retreat;
        return new Vector3(FollowOffset.X / farther, FollowOffset.Y, MathF.Max(FollowOffset.Z * farther, -MostDistance));
    }
}
