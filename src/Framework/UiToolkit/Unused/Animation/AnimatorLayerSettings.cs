namespace Orvel.UI.Animations;

public interface IAnimatorLayerSettings
{
    int Index { get; }

    float Weight { get; }

    void Apply(Animator animator);
}

/// <summary>The blend weight of one animator layer.</summary>
[Record]
public sealed partial class AnimatorLayerSettings : IAnimatorLayerSettings
{
    /// <summary>Zero-based layer index.</summary>
    public int Index { get; set; }

    /// <summary>0 to 1.</summary>
    public float Weight { get; set; }

    public void Apply(Animator animator)
    {
        ArgumentNullException.ThrowIfNull(animator);
        animator.SetWeight(Index, Weight);
    }
}
