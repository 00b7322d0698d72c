namespace Orvel.Racing.Core;

/// <summary>Moves objects to the places that were made for the picture's shape.</summary>
public sealed partial class PositionByAspectRatio : Component
{
    /// <summary>Acts as soon as it is created.</summary>
    [Copied] public bool m_RepositionOnAwake = true;

    /// <summary>The widest that fits counts.</summary>
    [Copied] public List<AspectRatioList> m_AspectRatioLists = [];

    public void Reposition()
    {
        var chosen = AspectRatios.Choose(m_AspectRatioLists, list => list.AspectRatio, shape => new AspectRatioList { AspectRatio = shape });
        foreach (var entry in chosen.ObjectPositions) entry.ObjectToReposition.IfExists()?.Transform.LocalPosition = entry.Position;
    }

    protected override void OnCreate()
    {
        if (m_RepositionOnAwake) Reposition();
    }

    [Record]
    public sealed partial class AspectRatioList
    {
        public (int X, int Y) AspectRatio;
        public List<ObjectPosition> ObjectPositions = [];
    }

    [Record]
    public sealed partial class ObjectPosition
    {
        public SceneObject? ObjectToReposition;
        public Vector3 Position;
    }
}
