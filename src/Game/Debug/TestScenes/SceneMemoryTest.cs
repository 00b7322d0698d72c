using System.Linq;

namespace Orvel.Racing.Debug;

/// <summary>Finds copies of a material that nobody meant to make.</summary>
public sealed partial class SceneMemoryTest : Component
{
    /// <summary>A part of the name, in any case.</summary>
    [Copied] public string m_MaterialKeyWord = "";

    /// <summary>Logs those that any renderer holds, hidden or switched off.</summary>
    public void GetMaterialInScene()
    {
        var found = SceneObject.FindAll<Renderer>(includeInactive: true)
            .SelectMany(static renderer => renderer.SharedMaterials).OfType<Material>().Distinct()
            .Where(material => material.Name.Contains(m_MaterialKeyWord, StringComparison.OrdinalIgnoreCase))
            .Select(static material => $"{material.Name}\n").ToList();
        Log.Info($"[MemoryUtils] Materials of name {m_MaterialKeyWord} found: {found.Count}. \n Content: \n {string.Concat(found)}", this);
    }
}
