namespace Orvel.Racing.Grids;

/// <summary>The gates of a one-line loop. Each lane has two doors, and one of them is visible at a time.</summary>
public sealed partial class OneLineLoopAnimationComponent : AnimationComponent
{
    [Copied] public SceneObject m_RightForwardDoor = null!;

    [Copied] public SceneObject m_RightBackDoor = null!;

    [Copied] public SceneObject m_LeftForwardDoor = null!;

    [Copied] public SceneObject m_LeftBackDoor = null!;

    public override void Initialize(GridObject gridObject)
    {
        base.Initialize(gridObject);
        m_RightForwardDoor.SetActive(false);
        m_LeftForwardDoor.SetActive(false);
    }

    public void OpenRightForward() => Show(m_RightBackDoor, m_RightForwardDoor);

    public void CloseRightForward() => Show(m_RightForwardDoor, m_RightBackDoor);

    public void OpenLeftForward() => Show(m_LeftBackDoor, m_LeftForwardDoor);

    public void CloseLeftForward() => Show(m_LeftForwardDoor, m_LeftBackDoor);

    private static void Show(SceneObject door, SceneObject inPlaceOf)
    {
        inPlaceOf.SetActive(false);
        door.SetActive(true);
    }
}
