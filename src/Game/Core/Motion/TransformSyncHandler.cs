namespace Orvel.Racing.Core;

/// <summary>Keeps one object at the place of another.</summary>
public sealed partial class TransformSyncHandler : Behaviour
{
    /// <summary>Who follows.</summary>
    [Copied] public Transform m_Transform = null!;

    /// <summary>Who is followed.</summary>
    [Copied] public Transform m_TargetTransform = null!;

    /// <summary>Whether it follows at all, and in which space.</summary>
    [Copied] public SyncProperties m_SyncPositionProperties;

    protected override void OnFrame()
    {
        if (!m_SyncPositionProperties.Sync || !m_Transform.Exists() || !m_TargetTransform.Exists()) return;
        if (m_SyncPositionProperties.SyncLocal) m_Transform.LocalPosition = m_TargetTransform.LocalPosition;
        else m_Transform.Position = m_TargetTransform.Position;
    }

    public readonly record struct SyncProperties(bool Sync, bool SyncLocal);
}
