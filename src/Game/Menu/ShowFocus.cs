namespace Orvel.Racing.Menu;

/// <summary>Follows the middle of several things so calmly that cameras can hold on to it, also while they go through a loop.</summary>
[FrameRank(200)]
public sealed partial class ShowFocus : Behaviour
{
    [Copied] public List<Transform> Targets = [];

    /// <summary>How long the focus lags behind, in seconds.</summary>
    [Copied] public float Calm = 0.45f;

    /// <summary>Added to the height of the targets' middle, in tiles; below 0 they stand higher in the picture.</summary>
    [Copied] public float Lift;

    /// <summary>The least and the greatest height, in tiles.</summary>
    [Copied] public Vector2 HeightRange = new(0.3f, 1.3f);

    // Seconds in which the focus notices a change of speed.
    private const float Foresight = 0.7f;

    private Vector3 _velocity, _headingVelocity;
    private Vector3 _heading;
    private Vector3 _middle, _speed, _speedVelocity;

    protected override void OnFirstFrame()
    {
        Transform.Position = _middle = Middle();
        _heading = Targets[0].Forward;
        Transform.Rotation = Rotations.Look(_heading.WithY(0f));
    }

    protected override void OnLateFrame()
    {
        if (Clock.Delta <= 0f) return;
        var before = Transform.Position;
        var place = Damping.Step(before, Ahead(), ref _velocity, Calm, Clock.Delta);
        place.Y = Math.Clamp(place.Y, HeightRange.X, HeightRange.Y);
        Transform.Position = place;
        var way = (place - before).WithY(0f);
        // In a loop the middle hardly moves; then the old direction holds.
        if (way.Length() < Clock.Delta * 0.8f) return;
        _heading = Damping.Step(_heading, way.Normalized(), ref _headingVelocity, Calm * 1.5f, Clock.Delta);
        if (_heading.WithY(0f).LengthSquared() > 0.01f) Transform.Rotation = Rotations.Look(_heading.WithY(0f));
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
