namespace Orvel.Racing.TrackPieces;

/// <summary>Makes an obstacle look alive on a preview's stage, where there is no race. On any other stage it does nothing.</summary>
public class CollectionPreviewBehaviourComponent : GridObjectComponent
{
    protected bool m_IsPreviewBehaviourEnabled;

    public override void Initialize(GridObject gridObject)
    {
        base.Initialize(gridObject);
        m_IsPreviewBehaviourEnabled = StageElementsAccessor?.CurrentGameState == eGameState.PREVIEW_MODE;
        if (m_IsPreviewBehaviourEnabled) TriggerPreviewBehaviour();
    }

    protected virtual void TriggerPreviewBehaviour()
    {
    }
}
