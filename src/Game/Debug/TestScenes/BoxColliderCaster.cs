namespace Orvel.Racing.Debug;

/// <summary>Sweeps its box ahead in every frame, along a green line, and logs when that meets something else.</summary>
public sealed partial class BoxColliderCaster : Behaviour
{
    [Copied] public BoxCollider m_BoxCollider = null!;
    [Copied] public float m_RaycastDistance = 1f;

    private readonly RayHit[] _hits = new RayHit[20];

    private Vector3 Center => Transform.TransformPoint(m_BoxCollider.Center);

    protected override void OnFirstFrame()
    {
        var gizmos = new Gizmos();
        gizmos.Line(Center, Transform.Forward * m_RaycastDistance, Color.Green);
        gizmos.ShowOn(Transform);
    }

    protected override void OnFrame()
    {
        var count = Physics.CastBox(Center, m_BoxCollider.Size / 2f, Transform.Rotation, Transform.Forward, m_RaycastDistance, _hits);
        // A cast always meets the box that it starts as.
        if (count > 1 || (count == 1 && _hits[0].Collider != m_BoxCollider)) Log.Info("Box Collider Caster hit something!", this);
    }
}
