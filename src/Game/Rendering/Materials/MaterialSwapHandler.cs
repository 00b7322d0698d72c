namespace Orvel.Racing.Rendering;

/// <summary>Puts some materials in the place of others, on all renderers under its object.</summary>
public sealed partial class MaterialSwapHandler : Component
{
    /// <summary>Worked through in order; a later swap sees what an earlier one did.</summary>
    [Copied] public List<MaterialSwapInfo> m_MaterialSwapInfos = [];

    public void TryMaterialSwap()
    {
        foreach (var renderer in SceneObject.GetAllInChildren<Renderer>()) PerformMaterialSwap(renderer);
    }

    public void PerformMaterialSwap(Renderer renderer)
    {
        foreach (var swap in m_MaterialSwapInfos)
            if (renderer.SharedMaterial == swap.m_OldMaterial) renderer.SharedMaterial = swap.m_NewMaterial;
    }
}
