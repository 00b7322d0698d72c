using Orvel.Utilities;

namespace Orvel.Racing.Debug;

/// <summary>A shot that flies straight, bounces off the stage's solids as a car would, and is gone after a while.</summary>
public sealed partial class PhysicsTestObject : Behaviour
{
    /// <summary>Tiles a second.</summary>
    public const float SPEED = 25f;

    /// <summary>Seconds.</summary>
    public const float LIFE_TIME = 3f;

    /// <summary>Its size, for those who look; collisions are those of its middle.</summary>
    [Copied] public Collider? m_BoundsCollider;

    private readonly Timer m_LifeTimer = new(LIFE_TIME);
    private Vector3 m_MoveDirection;
    private float m_Speed = SPEED;
    private Guid m_LastHitBoundsDataId;
    private StageElementsAccessor? m_StageElementAccessor;

    public void Initialize(Vector3 direction, float speed, StageElementsAccessor stageElementAccessor)
    {
        m_MoveDirection = direction.Normalized();
        m_Speed = speed;
        m_StageElementAccessor = stageElementAccessor;
        m_LifeTimer.IsHandlingPauseManager = true;
        m_LifeTimer.OnDone = OnLifeTimeDone;
        m_LifeTimer.Start();
    }

    protected override void OnFrame()
    {
        if (m_StageElementAccessor is null) return;
        m_LifeTimer.Update();
        var previousPosition = Transform.Position;
        Transform.Position += m_MoveDirection * (m_Speed * Clock.Delta);
        CollisionTest(previousPosition);
    }

    // The solids of one thing are a group, which the shot leaves without bouncing again.
    private void CollisionTest(Vector3 previousPosition)
    {
        if (m_StageElementAccessor?.CollisionManager.IfExists() is not { } collisions) return;
        if (!collisions.DetectCollision(previousPosition, Transform.Position, out var solid, out var point) || solid.GroupId == m_LastHitBoundsDataId)
            return;
        var direction = solid.GetBounceOffDirection(point, m_MoveDirection);
        Transform.Position = point;
        m_MoveDirection = direction.IsSet() ? direction : -m_MoveDirection;
        m_LastHitBoundsDataId = solid.GroupId;
    }

    private void OnLifeTimeDone() => SceneObject.Destroy();
}
