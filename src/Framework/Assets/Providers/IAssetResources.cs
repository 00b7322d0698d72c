namespace Orvel.Assets;

/// <summary>Gives handles for the assets of one source. Each call makes a new handle; it belongs to the caller.</summary>
public interface IAssetResources
{
    /// <summary>Null only when the source isn't there.</summary>
    IAssetHandle<T>? GetHandle<T>(string key) where T : EngineObject;

    /// <summary>A handle for a type that is known only at run time; null for any.</summary>
    IAssetHandle? GetHandle(string key, Type? type);
}
