namespace Orvel.Racing.Rendering;

/// <summary>A material and its replacement.</summary>
[Record]
public sealed partial class MaterialSwapInfo
{
    public Material? m_OldMaterial;
    public Material? m_NewMaterial;
}
