namespace Orvel.Racing.Vehicles;

/// <summary>Sweeps a box and finds the receivers in its way.</summary>
public sealed partial class CollisionCastBoxCaster : Component
{
    public const int DEFAULT_RAYCAST_HIT_SIZE = 50;

    /// <summary>The box; the scale of its object doesn't count.</summary>
    [Copied] public BoxCollider m_BoxCollider = null!;

    /// <summary>Off, it finds nothing; nor does it on an object that is switched off.</summary>
    [Copied] public bool m_IsEnabled = true;

    private readonly List<CollisionCastReceiver> m_TempBoxCastReceivers = [];
    private RayHit[] m_RaycastHits = [];
    private int m_ValidRaycastHits;
    private CollisionManager? _manager;
    private CollisionCastCasterData? m_CasterData;

    /// <summary>The layer of all receivers.</summary>
    public static int Layer => GameConstants.LayerInfo.Layers.COLLISION_DETECTION;

    protected override void OnDestroy() => CleanUp();

    public void Initialize(StageElementsAccessor? stageElementAccessor, CollisionCastCasterData casterData)
    {
        _manager = stageElementAccessor?.CollisionManager;
        m_CasterData = casterData;
        m_RaycastHits = new RayHit[DEFAULT_RAYCAST_HIT_SIZE];
    }

    public void CleanUp()
    {
        m_CasterData?.CleanUp();
        _manager = null;
        m_CasterData = null;
        m_RaycastHits = [];
        m_ValidRaycastHits = 0;
        m_TempBoxCastReceivers.Clear();
    }

    /// <param name="results">The caster's own buffer, which its next cast overwrites.</param>
    public bool BoxCast(
        out RayHit[]? results, out int resultCount, Vector3 direction, float distance, int customLayerMasks = -1, bool triggerReceivers = true)
    {
        var isHit = BoxCast(direction, distance, customLayerMasks, triggerReceivers);
        results = isHit ? m_RaycastHits : null;
        resultCount = m_ValidRaycastHits;
        return isHit;
    }

    /// <param name="customLayerMasks">The receivers' layer unless it is above 0.</param>
    public bool BoxCast(Vector3 direction, float distance, int customLayerMasks = -1, bool triggerReceivers = true)
    {
        m_ValidRaycastHits = 0;
        if (!m_IsEnabled || !SceneObject.IsActive || m_CasterData is null) return false;
        var layers = customLayerMasks > 0 ? customLayerMasks : 1 << Layer;
        m_ValidRaycastHits = Physics.CastBox(
            Transform.TransformPoint(m_BoxCollider.Center), m_BoxCollider.Size / 2f, Transform.Rotation, direction, distance, m_RaycastHits, layers);
        if (m_ValidRaycastHits == 0) return false;
        if (triggerReceivers) TriggerCollisionCastReceivers();
        return true;
    }

    /// <summary>The receivers in the way, none of which is told. One list, refilled at each call.</summary>
    public List<CollisionCastReceiver> BoxCastGetReceivers(Vector3 direction, float distance, int customLayerMasks = -1)
    {
        m_TempBoxCastReceivers.Clear();
        if (!_manager.Exists() || !BoxCast(direction, distance, customLayerMasks, triggerReceivers: false)) return m_TempBoxCastReceivers;
        foreach (var hit in m_RaycastHits.AsSpan(0, m_ValidRaycastHits))
        {
            if (_manager.GetCollisionCastReceiver(hit.Collider) is not { } receiver)
                Log.Error(
                    $"[CollisionCastBoxCaster] Collider {hit.Collider.Name} does not have a receiver, yet it is on a collision cast layer.", this);
            else if (!m_TempBoxCastReceivers.Contains(receiver)) m_TempBoxCastReceivers.Add(receiver);
        }

        return m_TempBoxCastReceivers;
    }

    /// <summary>Tells the receivers that the last cast hit.</summary>
    public void TriggerCollisionCastReceivers()
    {
        // A receiver's answer may end the caster.
        for (var i = 0; i < m_ValidRaycastHits && m_CasterData is not null && _manager.Exists(); i++)
        {
            m_CasterData.RaycastHit = m_RaycastHits[i];
            _manager.TriggerCollisionCastHit(m_RaycastHits[i].Collider, m_CasterData);
        }
    }
}
