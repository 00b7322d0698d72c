using System.IO;

namespace Orvel.Assets.Bundles;

/// <summary>Opens asset bundles. Each file is opened only once and shared by all users.</summary>
public static class AssetBundleUtility
{
    private static readonly PerEngine<Dictionary<string, ResourceRequest<AssetBundle>>> s_createOperations = new(() => []);

    private static AssetBundles Bundles => GameEngine.Current.Bundles;

    /// <summary>The open bundle of that name, or null.</summary>
    public static AssetBundle? GetLoadedByName(string name)
    {
        if (IsMissing(name, nameof(name))) return null;
        foreach (var bundle in Bundles.Opened)
            if (bundle.Name == name) return bundle;
        return null;
    }

    /// <summary>The open bundle that is named like the file, without extension or with it.</summary>
    public static AssetBundle? GetLoadedByPath(string path) => IsMissing(path, nameof(path))
        ? null
        : GetLoadedByName(Path.GetFileNameWithoutExtension(path)) ?? GetLoadedByName(Path.GetFileName(path));

    public static ResourceRequest<AssetBundle>? LoadFromFileAsync(string path)
    {
        if (IsMissing(path, nameof(path))) return null;
        if (!s_createOperations.Value.TryGetValue(path, out var request)) s_createOperations.Value.Add(path, request = Bundles.Open(path));
        return request;
    }

    /// <summary>Closes the bundle of a file, for all who use it.</summary>
    public static void UnloadByPath(string path, bool unloadAllLoadedObjects)
    {
        if (GetLoadedByPath(path) is { } bundle) Bundles.Close(bundle, unloadAllLoadedObjects);
        s_createOperations.Value.Remove(path);
    }

    private static bool IsMissing(string text, string argument)
    {
        if (!string.IsNullOrEmpty(text)) return false;
        AssetExceptions.Handle(new ArgumentException($"{argument} is empty/null.", argument));
        return true;
    }
}
