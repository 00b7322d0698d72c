using Orvel.Downloads.FileIO;
using Orvel.Downloads.Requests;

namespace Orvel.Downloads.Manifest;

/// <summary>Holds the two manifests.</summary>
public static class ManifestManager
{
    private static readonly PerEngine<State> s_state = new(static () => new State());

    /// <summary>Waits while the manifests are being fetched; not when nobody has asked for them.</summary>
    public static Wait WaitForInitialization { get; } = new YieldForInitialization();

    /// <summary>Waits for the manifests, and then for the request that brings the files up to date.</summary>
    public static Wait WaitForFileSynchronization { get; } = new YieldForFileSynchronization();

    public static bool IsInitialized => ServerManifest is not null;

    public static ServerManifest? ServerManifest => s_state.Value.ServerManifest;

    public static LocalManifest? LocalManifest => s_state.Value.LocalManifest;

    public static string PersistentDataPath => Files.PersistentAssets.Path;

    /// <summary>Fetches the server's manifest and reads both. When the fetch fails, the last one that was fetched serves.</summary>
    /// <param name="manifestRequest">For "Manifest.json"; null to stay with what is on the disk.</param>
    /// <param name="bulkRequest">Is downloaded once the manifests are there.</param>
    public static void Initialize(AssetDownloadRequest? manifestRequest = null, BulkRequest? bulkRequest = null)
    {
        var state = s_state.Value;
        if (state.IsInitializing || IsInitialized) return;
        state.IsInitializing = true;
        state.BulkRequest = bulkRequest;
        if (manifestRequest is null)
        {
            Load();
            return;
        }

        manifestRequest.OnCompletedAction += static _ => Load();
        AssetDownloader.Instance.Download(manifestRequest);
    }

    /// <summary>Notes that the server's version of a file is in place.</summary>
    internal static void TakeOver(string path)
    {
        if (ServerManifest?[path] is not { } record || LocalManifest is not { } local) return;
        var entry = local[path] ?? new LocalManifestData();
        entry.Update(record);
        local.Update(path, entry, true);
    }

    private static void Load()
    {
        var state = s_state.Value;
        state.ServerManifest = new ServerManifest();
        state.LocalManifest = new LocalManifest();
        state.IsInitializing = false;
        state.ServerManifest.Load<ManifestData>();
        state.LocalManifest.Load<LocalManifestData>();
        if (state.BulkRequest is { } bulk) AssetDownloader.Instance.Download(bulk);
    }

    private sealed class State
    {
        public bool IsInitializing;
        public BulkRequest? BulkRequest;
        public ServerManifest? ServerManifest;
        public LocalManifest? LocalManifest;
    }

    private sealed class YieldForInitialization : Wait
    {
        public override WaitState Begin() => default;

        public override bool IsOver(in WaitState state) => !s_state.Value.IsInitializing;
    }

    private sealed class YieldForFileSynchronization : Wait
    {
        public override WaitState Begin() => default;

        public override bool IsOver(in WaitState state) => IsInitialized && s_state.Value.BulkRequest is not { KeepWaiting: true };
    }
}
