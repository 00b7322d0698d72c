namespace Orvel.Racing.Races;

/// <summary>The last few tiles of the way that a car has come.</summary>
public sealed class CarTrail
{
    private const int MostMarks = 64;
    private const float Spacing = 0.08f;

    // No car goes so far in one frame unless it is put there.
    private const float Leap = 1.5f;

    // Only loops and rolls lean further.
    private const float Upright = 0.5f;

    // As a share of the distance: a hilltop right behind the car would call for an eye in the sky.
    private const float NearestHilltop = 0.3f;

    private readonly List<(Vector3 Place, Vector3 Up, Vector3 Forward)> _marks = new(MostMarks + 1);

    public void Clear() => _marks.Clear();

    public void Follow(Transform car)
    {
        if (_marks is [.., var last] && Vector3.Distance(last.Place, car.Position) > Leap) Clear();
        while (_marks is [.., var mark] && !IsDriven(car.Position - mark.Place, car.Forward)) _marks.RemoveAt(_marks.Count - 1);
        if (_marks is not [.., var newest] || Vector3.Distance(newest.Place, car.Position) > Spacing) _marks.Add((car.Position, car.Up, car.Forward));
        if (_marks.Count > MostMarks) _marks.RemoveAt(0);
    }

    /// <summary>Where the car was so many tiles ago; beyond its oldest mark the trail goes on straight.</summary>
    public (Vector3 Place, Vector3 Up) Behind(Transform car, float distance)
    {
        var (place, up, forward) = (car.Position, car.Up, car.Forward);
        for (var i = _marks.Count - 1; i >= 0; i--)
        {
            var step = Vector3.Distance(place, _marks[i].Place);
            if (step > distance) return (Vector3.Lerp(place, _marks[i].Place, distance / step), Vector3.Lerp(up, _marks[i].Up, distance / step).Normalized());
            distance -= step;
            (place, up, forward) = _marks[i];
        }

        return (place - forward * distance, up);
    }

    /// <summary>How high the eye must be, so many tiles behind, to see the car past the hilltops between them.</summary>
    public float HeightToSee(Transform car, float distance)
    {
        var (place, way, height) = (car.Position, 0f, float.MinValue);
        for (var i = _marks.Count - 1; i >= 0 && way < distance && _marks[i].Up.Y > Upright; i--)
        {
            way += Vector3.Distance(place, _marks[i].Place);
            place = _marks[i].Place;
            if (way > distance * NearestHilltop) height = MathF.Max(height, car.Position.Y + (place.Y - car.Position.Y) * distance / way);
        }

        return height;
    }

    // Rolling back and rising on the start's lift leave no trail.
    private static bool IsDriven(Vector3 step, Vector3 forward) => step.Length() < Spacing / 2f || Vector3.Dot(step.Normalized(), forward) > 0.3f;
}
