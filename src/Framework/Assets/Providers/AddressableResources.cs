namespace Orvel.Assets.Addressable;

/// <summary>Gives handles for what the catalogue knows, which counts its holders itself.</summary>
public class AddressableResources : AssetResources
{
    protected override IAssetHandle<T> CreateHandle<T>(string key) => new AddressableAssetHandle<T>(this, key);

    protected override IAssetHandle? CreateHandle(string key, Type? type) => null;

    protected override void Unload(EngineObject? asset)
    {
    }
}
