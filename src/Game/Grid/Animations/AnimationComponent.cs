namespace Orvel.Racing.Grids;

/// <summary>A small motion of one part of a grid object, run by the stage's clock.</summary>
public partial class AnimationComponent : GridObjectComponent
{
    /// <summary>What moves; the component's own object when not set.</summary>
    [Copied] public Transform m_AnimationAnchor = null!;

    /// <summary>The whole object moves; previews switch such turns off.</summary>
    [Copied] public bool m_IsRootAnchor;

    [Copied] public bool m_IsEnabled = true;

    public override void Initialize(GridObject gridObject)
    {
        base.Initialize(gridObject);
        m_AnimationAnchor = m_AnimationAnchor.IfExists() ?? Transform;
    }

    public override void UpdateComponent(float deltaTime)
    {
        if (m_IsEnabled) UpdateAnimation(deltaTime);
    }

    protected virtual void UpdateAnimation(float deltaTime)
    {
    }
}
