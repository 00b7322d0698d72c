namespace Orvel.Racing.Menu;

/// <summary>
/// The middle of several cars that go round a closed track clockwise, for cameras to hold on to. Its right is where they drive and its front is where the
/// track's outside lies, also while they are upside down in a loop.
/// </summary>
[FrameRank(200)]
public sealed partial class ShowFocus : Behaviour
{
    [Copied] public List<Transform> Targets = [];

    /// <summary>How long the focus takes to turn with the road, in seconds.</summary>
    [Copied] public float TurnTime = 0.3f;

    /// <summary>How far above the targets' middle the focus stands, in tiles; the higher, the lower they are in the picture.</summary>
    [Copied] public float Lift = 0.12f;

    private Vector3 _way, _change;

    protected override void OnFirstFrame()
    {
        _way = Way();
        Place();
    }

    protected override void OnLateFrame()
    {
        if (Clock.Delta > 0f) _way = Damping.Step(_way, Way(), ref _change, TurnTime, Clock.Delta);
        Place();
    }

    private void Place()
    {
        var sum = Vector3.Zero;
        foreach (var target in Targets) sum += target.Position;
        Transform.SetPositionAndRotation(sum / Targets.Count + new Vector3(0f, Lift, 0f), Rotations.Look(new Vector3(-_way.Z, 0f, _way.X)));
    }

    // Who stands on his wheels counts; while nobody does, the last way holds.
    private Vector3 Way()
    {
        var sum = Vector3.Zero;
        foreach (var target in Targets) sum += target.Forward.WithY(0f) * MathF.Max(target.Up.Y, 0f);
        return sum.LengthSquared() < 0.2f ? _way : sum.Normalized();
    }
}
