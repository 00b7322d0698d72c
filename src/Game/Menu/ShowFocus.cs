namespace Orvel.Racing.Menu;

/// <summary>
/// Follows the middle of several things that go round an oval, so calmly that cameras can hold on to it, also while they drive through a loop.
/// It looks away from the oval's middle.
/// </summary>
[FrameRank(200)]
public sealed partial class ShowFocus : Behaviour
{
    [Copied] public List<Transform> Targets = [];

    /// <summary>How far the oval reaches from its middle, along x and z, in tiles.</summary>
    [Copied] public Vector2 Oval = new(7f, 4f);

    /// <summary>How long the focus takes to come to its place, in seconds.</summary>
    [Copied] public float Calm = 0.35f;

    /// <summary>How far above the targets' middle the focus stands, in tiles; the higher, the lower they are in the picture.</summary>
    [Copied] public float Lift = 0.13f;

    /// <summary>The least and the greatest height, in tiles.</summary>
    [Copied] public Vector2 HeightRange = new(0.4f, 1.35f);

    // Seconds in which the focus notices a change of speed.
    private const float Foresight = 0.7f;

    private Vector3 _velocity;
    private Vector3 _middle, _speed, _speedVelocity;

    protected override void OnFirstFrame() => Place(_middle = Middle());

    protected override void OnLateFrame()
    {
        if (Clock.Delta > 0f) Place(Damping.Step(Transform.Position, Ahead(), ref _velocity, Calm, Clock.Delta));
    }

    private void Place(Vector3 place)
    {
        place.Y = Math.Clamp(place.Y, HeightRange.X, HeightRange.Y);
        var outwards = new Vector3(place.X / (Oval.X * Oval.X), 0f, place.Z / (Oval.Y * Oval.Y));
        Transform.SetPositionAndRotation(place, Rotations.Look(outwards));
    }

    // Where the targets will be when the focus, which lags behind, has come to them.
    private Vector3 Ahead()
    {
        var middle = Middle();
        _speed = Damping.Step(_speed, (middle - _middle) / Clock.Delta, ref _speedVelocity, Foresight, Clock.Delta);
        _middle = middle;
        return middle + _speed * Calm + new Vector3(0f, Lift, 0f);
    }

    private Vector3 Middle()
    {
        var sum = Vector3.Zero;
        foreach (var target in Targets) sum += target.Position;
        return sum / Targets.Count;
    }
}
