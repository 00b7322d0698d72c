namespace Orvel.Racing.Grids;

/// <summary>
/// Gives one grid object copies of its shared materials, so that a look can belong to it alone. A service registers, changes values, sets them back,
/// unregisters and resets; only the reset of the last one brings the originals back.
/// </summary>
public sealed class GridObjectMaterialHandler(GridObject gridObject)
{
    private readonly Dictionary<MeshRenderer, Material?[]> _originals = [];
    private readonly Dictionary<Material, Material> _duplicates = [];
    private readonly List<object> _services = [];

    public void SetFloat(string propertyName, float value)
    {
        if (!TryDuplicateAll()) return;
        foreach (var duplicate in _duplicates.Values) duplicate.SetFloat(propertyName, value);
    }

    public void SetColor(string propertyName, Color color)
    {
        if (!TryDuplicateAll()) return;
        foreach (var duplicate in _duplicates.Values) duplicate.SetColor(propertyName, color);
    }

    public void SetTag(string tag, string value)
    {
        if (!TryDuplicateAll()) return;
        foreach (var duplicate in _duplicates.Values) duplicate.SetTag(tag, value);
    }

    public void ToggleKeyWords(string deactivate, string activate)
    {
        if (!TryDuplicateAll()) return;
        foreach (var duplicate in _duplicates.Values)
        {
            duplicate.SetKeyword(activate, true);
            duplicate.SetKeyword(deactivate, false);
        }
    }

    /// <summary>Reaches the duplicates that there are, and makes none.</summary>
    public void ApplyActionOnDuplicateMaterial(Action<Material> action)
    {
        foreach (var duplicate in _duplicates.Values) action(duplicate);
    }

    /// <summary>Renderers that arrive late take on the look that the others have.</summary>
    public void AddRenderers(List<MeshRenderer> renderers)
    {
        if (CanExecuteFunctionalities() && _duplicates.Count > 0 && _originals.Count > 0) Duplicate(renderers);
    }

    public void ResetToOriginalMaterials()
    {
        if (_services.Count > 0 || !CanExecuteFunctionalities()) return;
        Restore(gridObject.VisualRenderers);
        ClearDuplicateMaterials();
    }

    /// <summary>Restores renderers that leave, whoever needs the look.</summary>
    public void ResetToOriginalMaterial(List<MeshRenderer> renderers)
    {
        if (CanExecuteFunctionalities()) Restore(renderers);
    }

    public void RegisterServiceToMaterialUsage(object service)
    {
        if (!_services.Contains(service)) _services.Add(service);
    }

    public void UnregisterServiceToMaterialUsage(object service) => _services.Remove(service);

    public void CleanUp()
    {
        _services.Clear();
        ResetToOriginalMaterials();
        ClearDuplicateMaterials();
    }

    /// <summary>Lights up all of a selected object, also what has only just arrived.</summary>
    internal void HighlightAfresh()
    {
        ResetToOriginalMaterials();
        SetFloat("_HighlightOn", 1f);
        ToggleKeyWords("AMBIENCE_ON", "AMBIENCE_OFF");
    }

    private bool CanExecuteFunctionalities()
    {
        if (!gridObject.Exists()) return false;
        if (!GridObjectHelper.IsGridObjectSubCompositeObject(gridObject)) return true;
        Log.Error(
            $"[GridObjectMaterialHandler] Grid object {gridObject.Name} is a sub object of a composite object, it cannot perform material handler related functionalities.",
            gridObject);
        return false;
    }

    private bool TryDuplicateAll()
    {
        if (!CanExecuteFunctionalities()) return false;
        Duplicate(gridObject.VisualRenderers);
        return true;
    }

    private void Duplicate(List<MeshRenderer> renderers)
    {
        foreach (var renderer in renderers)
        {
            if (!renderer.Exists() || !renderer.SharedMaterial.Exists()) continue;

            // Arrays of materials may be shared as well.
            if (_originals.TryAdd(renderer, renderer.SharedMaterials)) renderer.SharedMaterials = [.. renderer.SharedMaterials];
            var (originals, shown) = (_originals[renderer], renderer.SharedMaterials);
            for (var slot = 0; slot < Math.Min(originals.Length, shown.Length); slot++)
                if (originals[slot] is { } original && shown[slot] is { } material) shown[slot] = DuplicateFor(renderer, original, material);
        }
    }

    private Material DuplicateFor(MeshRenderer renderer, Material original, Material shown)
    {
        _duplicates.TryGetValue(original, out var duplicate);
        if (shown == original) return duplicate ?? (_duplicates[original] = original.Clone());
        if (shown != duplicate)
            RORadarev.LogWarningFormat("Assets", "Renderer {0} is using some unknown non-original material {1} with instance ID {2}", renderer.Name, shown.Name, shown.InstanceId);
        return shown;
    }

    private void Restore(List<MeshRenderer> renderers)
    {
        if (_originals.Count == 0) return;
        foreach (var renderer in renderers)
            if (_originals.Remove(renderer, out var originals)) renderer.SharedMaterials = originals;
            else if (renderer.SharedMaterial is { } shown && _duplicates.ContainsValue(shown))
                RORadarev.LogWarningFormat("Assets", "Renderer {0} has no original material cached. Currently using {1} with instance ID {2}", renderer.Name, shown.Name, shown.InstanceId);

        foreach (var (original, duplicate) in _duplicates)
        {
            if (IsInUse(original)) continue;
            duplicate.Destroy();
            _duplicates.Remove(original);
        }
    }

    private bool IsInUse(Material original)
    {
        foreach (var originals in _originals.Values)
            if (Array.IndexOf(originals, original) >= 0) return true;
        return false;
    }

    private void ClearDuplicateMaterials()
    {
        if (_duplicates.Count == 0 && _originals.Count == 0) return;
        RORadarev.LogWarningFormat(
            "Assets", "Some renderers were not restored on {0}. Num duplicate materials:{1}  Num renderers:{2}", gridObject.m_ItemID, _duplicates.Count, _originals.Count);
        foreach (var duplicate in _duplicates.Values) duplicate.Destroy();
        foreach (var (renderer, originals) in _originals) renderer.SharedMaterials = originals;
        _duplicates.Clear();
        _originals.Clear();
    }
}
