namespace Orvel.Racing.Debug;

/// <summary>Names meshes that a modelling tool should bake into one; the game reads none of it.</summary>
public sealed partial class BakedFBXMaker : Component
{
    [Copied] public string m_Name = "";
    [Copied] public MeshRenderer[] m_MeshFilters = [];
    [Copied] public string m_MeshLocation = "";
    [Copied] public Mesh? m_Mesh;

    /// <summary>Stays callable for tools; the baking is theirs.</summary>
    public static void CreateParticleMesh()
    {
    }
}
