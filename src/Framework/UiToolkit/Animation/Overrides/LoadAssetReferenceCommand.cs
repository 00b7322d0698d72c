using Orvel.Assets;
using Orvel.Commands;

namespace Orvel.Animations.Overrides;

/// <summary>Loads an asset, and releases it when it is reverted. It counts as executed after a load that failed too.</summary>
public sealed class LoadAssetReferenceCommand<TAsset>(AssetReference<TAsset> assetReference) : IAsyncCommand, IDisposable where TAsset : class
{
    public event Action<IAsyncCommand>? Executed;

    public event Action<IAsyncCommand>? Reverted;

    public AssetReference<TAsset> AssetReference { get; } = assetReference ?? throw new ArgumentNullException(nameof(assetReference));

    public void Execute()
    {
        var operation = AssetReference.LoadLater();
        operation.Completed -= OnLoadCompleted;
        operation.Completed += OnLoadCompleted;
    }

    public void Revert()
    {
        AssetReference.Release();
        Reverted?.Invoke(this);
    }

    public void Dispose()
    {
        Executed = Reverted = null;
        AssetReference.Release();
    }

    private void OnLoadCompleted(AsyncOperation operation) => Executed?.Invoke(this);
}
