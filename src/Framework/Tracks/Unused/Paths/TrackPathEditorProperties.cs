namespace Orvel.Gameplay.Tracks;

/// <summary>What a path-editing tool shows of a path; everything, until it is hidden.</summary>
public sealed class TrackPathEditorProperties
{
    public Dictionary<int, bool> BezierControlGroupsVisiblity { get; private set; } = [];

    public Dictionary<NormalData, bool> NormalsVisibility { get; private set; } = [];

    public void Initialize()
    {
        BezierControlGroupsVisiblity = [];
        NormalsVisibility = [];
    }

    public bool IsBezierControlGroupVisible(int index) => BezierControlGroupsVisiblity.GetValueOrDefault(index, true);

    public bool IsNormalVisible(NormalData normal) => NormalsVisibility.GetValueOrDefault(normal, true);
}
