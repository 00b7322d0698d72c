using Orvel.Utilities;

namespace Orvel.Racing.Debug;

/// <summary>Fires shots at a stage, one after the other.</summary>
public sealed partial class PhysicsTestObjectSpawner : Behaviour
{
    [Copied] public PhysicsTestObject m_TestObjectSample = null!;

    /// <summary>The shots fly along its forward.</summary>
    [Copied] public Transform m_DirectionAnchor = null!;

    [Copied] public Stage m_Stage = null!;

    /// <summary>Seconds from shot to shot.</summary>
    [Copied] public float m_SpawnTime = 0.5f;

    /// <summary>Tiles a second.</summary>
    [Copied] public float m_Speed = 10f;

    private readonly Timer m_SpawnTimer = new();

    protected override void OnFirstFrame()
    {
        m_SpawnTimer.IsHandlingPauseManager = true;
        m_SpawnTimer.OnDone = OnSpawnTimerEnded;
        m_SpawnTimer.Start(m_SpawnTime);
    }

    protected override void OnFrame() => m_SpawnTimer.Update();

    private void OnSpawnTimerEnded()
    {
        if (m_Stage.IsAlive) SapwnObject();
        m_SpawnTimer.Start(m_SpawnTime);
    }

    // Under the spawner, so that the shots end with its scene.
    private void SapwnObject()
    {
        var shot = m_TestObjectSample.Clone(Transform);
        shot.Transform.Position = Transform.Position;
        shot.Initialize(m_DirectionAnchor.Forward, m_Speed, m_Stage.ElementAccessor);
    }
}
