namespace Orvel.Racing.Menu;

/// <summary>Follows the middle of several things so calmly that cameras can hold on to it, also while they go through a loop.</summary>
[FrameRank(200)]
public sealed partial class ShowFocus : Behaviour
{
    [Copied] public List<Transform> Targets = [];

    /// <summary>How long the focus lags behind, in seconds.</summary>
    [Copied] public float Calm = 0.45f;

    /// <summary>The least and the greatest height, in tiles.</summary>
    [Copied] public Vector2 HeightRange = new(0.6f, 1.3f);

    private Vector3 _velocity, _headingVelocity;
    private Vector3 _heading;

    protected override void OnFirstFrame()
    {
        Transform.Position = Middle();
        _heading = Targets[0].Forward;
        Transform.Rotation = Rotations.Look(_heading.WithY(0f));
    }

    protected override void OnLateFrame()
    {
        if (Clock.Delta <= 0f) return;
        var before = Transform.Position;
        var place = Damping.Step(before, Middle(), ref _velocity, Calm, Clock.Delta);
        place.Y = Math.Clamp(place.Y, HeightRange.X, HeightRange.Y);
        Transform.Position = place;
        var way = (place - before).WithY(0f);
        // In a loop the middle hardly moves; then the old direction holds.
        if (way.Length() < Clock.Delta * 0.8f) return;
        _heading = Damping.Step(_heading, way.Normalized(), ref _headingVelocity, Calm * 1.5f, Clock.Delta);
        if (_heading.WithY(0f).LengthSquared() > 0.01f) Transform.Rotation = Rotations.Look(_heading.WithY(0f));
    }

    private Vector3 Middle()
    {
        var sum = Vector3.Zero;
        foreach (var target in Targets) sum += target.Position;
        return sum / Targets.Count;
    }
}
