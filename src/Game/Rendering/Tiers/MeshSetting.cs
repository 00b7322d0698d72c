using Orvel.Gameplay.Tracks;

namespace Orvel.Racing.Rendering;

/// <summary>Which version of a model is shown at which size on the screen.</summary>
public sealed class MeshSetting : TierSetting
{
    public List<sTierDefinition> m_Definitions = [];

    public bool m_HighEndDecorationDetails;

    /// <param name="LowerBounds">The part of the picture's height, 0 to 1, from which the version is shown.</param>
    public readonly record struct sTierDefinition(float LowerBounds, TrackDefinition Definition);

    public override void Initialize() => m_Definitions.Sort(static (a, b) => b.LowerBounds.CompareTo(a.LowerBounds));
}
