namespace Orvel.Assets;

public abstract partial class AssetHandle<TAsset, TResources>
{
    /// <summary>The thing itself when it is a <typeparamref name="T"/>, else that component of the template, else null.</summary>
    public static T? GetAssetReference<T>(object? asset) where T : EngineObject => asset as T ?? (asset as SceneObject)?.Get<T>();

    /// <summary>The mean progress of some requests, of which an absent one hasn't begun.</summary>
    protected static float GetProgress(params ReadOnlySpan<AsyncOperation?> operations)
    {
        var sum = 0f;
        foreach (var operation in operations) sum += operation?.Progress ?? 0f;
        return operations.IsEmpty ? 0f : sum / operations.Length;
    }

    /// <summary>A copy of an asset; null, with an error, when there is none.</summary>
    protected static T? CreateInstance<T>(T? asset) where T : EngineObject
    {
        if (asset.Exists()) return (T)asset.CloneAny();
        AssetExceptions.Handle(new ArgumentNullException(nameof(asset), "Instantiation failed (asset is null)."));
        return null;
    }

    /// <summary>Handles for what a template says that it needs; null when it says nothing.</summary>
    protected static AssetHandleCollection? GetDependencies(EngineObject? asset, IAssetResources resources, Func<string, string> getAssetKey) =>
        (asset as SceneObject)?.Get<AssetDependencies>()?.GetAssetHandles(resources, getAssetKey);
}
