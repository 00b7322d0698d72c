namespace Orvel.Racing.TrackPieces;

/// <summary>A mesh of a visual, by its name, and where it hides.</summary>
[Record]
public sealed partial class ToggleableMeshData
{
    public string m_MeshName = "";
    public List<MeshToggleContext> m_ContextsToHideMesh = [];

    /// <summary>The first rule for a context.</summary>
    public MeshToggleContext? Find(eToggleContext context) => m_ContextsToHideMesh.Find(rule => rule.m_ToggleContext == context);
}
