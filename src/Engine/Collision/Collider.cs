namespace Orvel.Engine;

/// <summary>
/// Gives an object a volume that rays, boxes and fingers can find; nothing falls or bounces by itself. See <see cref="ColliderWorld"/>.
/// </summary>
public abstract class Collider : Behaviour
{
    private readonly Action _markMoved;

    protected Collider() => _markMoved = MarkMoved;

    /// <summary>The box around the volume in the world; zero while the collider or its object is switched off.</summary>
    public Bounds Bounds => Enabled && SceneObject.IsAwake ? MeasureBounds() : default;

    /// <summary>The place in the lists of the collider world; -1 while it can't be found.</summary>
    internal int Slot { get; set; } = -1;

    /// <summary>The place in the list of those that moved since the last question; -1 when it stayed.</summary>
    internal int MovedSlot { get; set; } = -1;

    /// <summary>The nearest point of the volume; a point inside answers itself.</summary>
    public abstract Vector3 ClosestPoint(Vector3 point);

    protected override void OnEnable()
    {
        Transform.Moved += _markMoved;
        GameEngine.Current.Physics.Add(this);
    }

    protected override void OnDisable()
    {
        Transform.Moved -= _markMoved;
        GameEngine.Current.Physics.Remove(this);
    }

    private protected abstract Bounds MeasureBounds();

    /// <summary>Tells that the volume is another one from now on.</summary>
    private protected virtual void MarkMoved() => GameEngine.Current.Physics.MarkMoved(this);
}
