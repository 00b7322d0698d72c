namespace Orvel.Racing.TrackPieces;

/// <summary>Shows some things of the start only in the builder, others only outside it.</summary>
public sealed partial class StartPieceOptionalMeshHandler : StartPieceHandler
{
    [Copied] public List<SceneObject> m_BuilderModeOptionalObjects = [];

    [Copied] public List<SceneObject> m_RacingModeOptionalObjects = [];

    public override void Initialize(StageElementsAccessor? stageElementAccessor)
    {
        base.Initialize(stageElementAccessor);
        UpdateObjectsStatus();
    }

    public void UpdateObjectsStatus()
    {
        foreach (var thing in m_BuilderModeOptionalObjects) thing.SetActive(InBuilderMode);
        foreach (var thing in m_RacingModeOptionalObjects) thing.SetActive(!InBuilderMode);
    }
}
