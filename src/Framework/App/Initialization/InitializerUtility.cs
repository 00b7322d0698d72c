namespace Orvel.Initialization;

public static class InitializerUtility
{
    /// <summary>A copy of what lies at a path, or null when there is nothing.</summary>
    public static T? CreateResourceInstance<T>(string? path) where T : EngineObject =>
        string.IsNullOrEmpty(path) || Resources.Load<T>(path) is not { } original ? null : (T)Copy(original);

    /// <summary>A copy of each template, gaps left out.</summary>
    public static T[] InstantiateAll<T>(IReadOnlyList<T?>? templates) where T : EngineObject
    {
        var copies = new List<T>();
        foreach (var template in templates ?? [])
            if (template.Exists()) copies.Add((T)Copy(template));
        return [.. copies];
    }

    public static void KeepAcrossScenes(IReadOnlyList<SceneObject?>? objects)
    {
        foreach (var thing in objects ?? [])
            if (thing.Exists()) thing.KeepAcrossScenes();
    }

    /// <summary>A copy of anything that can be copied.</summary>
    internal static EngineObject Copy(EngineObject original) => original switch
    {
        SceneObject tree => tree.Clone(),
        Component component => component.Clone(),
        DataAsset asset => asset.Clone(),
        Material material => material.Clone(),
        _ => throw new NotSupportedException($"{original.GetType().Name} can't be copied."),
    };
}
