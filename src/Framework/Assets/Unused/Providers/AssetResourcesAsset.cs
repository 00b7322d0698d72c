using Orvel.Assets.Addressable;
using Orvel.Assets.Builtin;
using Orvel.Assets.Bundles;

namespace Orvel.Assets;

/// <summary>An asset provider that content can reference. It exists while this data asset is enabled.</summary>
public abstract partial class AssetResourcesAsset : DataAsset, IAssetResources
{
    private IAssetResources? _resources;

    public IAssetHandle<T>? GetHandle<T>(string key) where T : EngineObject => _resources?.GetHandle<T>(key);

    public IAssetHandle? GetHandle(string key, Type? type) => _resources?.GetHandle(key, type);

    protected abstract IAssetResources Create();

    protected override void OnEnable() => _resources = Create();

    protected override void OnDisable() => _resources = null;
}

public sealed partial class BuiltinResourcesAsset : AssetResourcesAsset
{
    /// <summary>The folder; empty for all content.</summary>
    [Copied] public string _path = "";

    protected override IAssetResources Create() => new BuiltinResources(_path);
}

public sealed partial class AddressableResourcesAsset : AssetResourcesAsset
{
    protected override IAssetResources Create() => new AddressableResources();
}

public sealed partial class BundleResourcesAsset : AssetResourcesAsset
{
    /// <summary>The bundle's file; see <see cref="PathVariables"/>.</summary>
    [Copied] public string _path = "";

    /// <summary>Whether the assets from the bundle are destroyed when it is closed.</summary>
    [Copied] public bool _destroyAssetsOnUnload;

    private BundleResources? _bundle;

    /// <summary>The placeholders that a path can contain, with the folders for which they stand on this computer.</summary>
    public static IReadOnlyDictionary<string, string> PathVariables => new Dictionary<string, string>
    {
        ["[PersistentData]"] = Device.PersistentFolder,
        ["[StreamingAssets]"] = Device.BuiltInFolder,
    };

    public static string EvaluatePath(string path, IReadOnlyDictionary<string, string> substitutions)
    {
        foreach (var (name, value) in substitutions) path = path.Replace(name, value, StringComparison.Ordinal);
        return path;
    }

    public void Load() => _bundle?.Load();

    public void Unload() => _bundle?.Unload();

    protected override IAssetResources Create() =>
        _bundle = new BundleResources(EvaluatePath(_path, PathVariables)) { DestroyAssetsOnUnload = _destroyAssetsOnUnload };
}
