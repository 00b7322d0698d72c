namespace Orvel.Racing.Races;

/// <summary>
/// A gate whose posts would fill the picture right before a race's lens. It hops over the lens, whole as it is, and only for that camera.
/// </summary>
public sealed partial class HopsOverLens : Behaviour
{
    /// <summary>Tiles from the lens to the gate at which it leaps, as the car comes to it, and at which it is up.</summary>
    private const float First = 2.1f, Last = 1.2f;

    /// <summary>Tiles that its feet are then above the ground: more than the lens.</summary>
    private const float Height = 1.4f;

    private Vector3 _place;
    private Bounds _box;

    /// <summary>Remembers where it stands.</summary>
    public void Survey()
    {
        _place = Transform.LocalPosition;
        _box = new Bounds(Transform.Position, Vector3.Zero);
        // Beams, which cast no shadow, would reach to the lens: in a second race they are lit from the beginning.
        foreach (var part in SceneObject.GetAllInChildren<MeshRenderer>()) if (part.CastsShadow) _box.Encapsulate(part.Bounds);
    }

    public void Leap(Vector3 eye)
    {
        var way = (_box.ClosestPoint(eye) - eye).WithY(0f);
        var share = Numbers.Smooth(Numbers.InverseLerp(First, Last, way.Length()));
        if (share > 0f) Transform.LocalPosition = _place + Vector3.UnitY * (Height * share);
    }

    public void Land()
    {
        if (Transform.LocalPosition != _place) Transform.LocalPosition = _place;
    }
}
