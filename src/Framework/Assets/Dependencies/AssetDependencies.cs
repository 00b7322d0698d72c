namespace Orvel.Assets;

/// <summary>An asset that a template needs.</summary>
/// <param name="IsHandled">Off leaves it to others to load it.</param>
/// <param name="Path">Where it lies, as authors write it.</param>
/// <param name="TypeName">The full name of its type.</param>
public readonly record struct AssetDependency(bool IsHandled, string Path, string TypeName);

/// <summary>On a template: the assets that are loaded with it.</summary>
public sealed partial class AssetDependencies : Component
{
    private static readonly PerEngine<Dictionary<string, Type?>> s_types = new(() => []);

    [Copied] public AssetDependency[] _dependencies = [];

    /// <summary>A handle of a provider; null, with an error, when an argument is missing.</summary>
    public static IAssetHandle? GetAssetHandle(IAssetResources? resources, string? key, string typeName)
    {
        if (resources is not null && key is not null) return resources.GetHandle(key, FindType(typeName));
        AssetExceptions.Handle(new ArgumentNullException(null, resources is null ? "resources is null." : "key is null."));
        return null;
    }

    /// <summary>Handles for all listed assets, not yet loading.</summary>
    /// <param name="getAssetKey">Leads from a path to the provider's key; empty for none.</param>
    public AssetHandleCollection GetAssetHandles(IAssetResources resources, Func<string, string> getAssetKey)
    {
        var handles = new AssetHandleCollection();
        foreach (var dependency in _dependencies)
        {
            if (!dependency.IsHandled || string.IsNullOrEmpty(dependency.TypeName)) continue;
            if (getAssetKey(dependency.Path) is { Length: > 0 } key && GetAssetHandle(resources, key, dependency.TypeName) is { } handle)
                handles.Add(handle);
        }

        return handles;
    }

    private static Type? FindType(string name)
    {
        if (s_types.Value.TryGetValue(name, out var known)) return known;
        Type? found = null;
        foreach (var assembly in AppDomain.CurrentDomain.GetAssemblies()) found ??= assembly.GetType(name);
        return s_types.Value[name] = found;
    }
}
