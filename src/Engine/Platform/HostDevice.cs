using System.IO;

namespace Orvel.Engine;

/// <summary>The program's place in the world: its name, its folders, the computer that it runs on.</summary>
public sealed class HostDevice : IDisposable
{
    private readonly EngineOptions _options;
    private string? _id;
    private readonly MainThreadQueue _mainThread;
    private Action<NetworkReach>? _networkChanged;
    private NetworkReach _toldNetwork;
    private string? _root;

    internal HostDevice(EngineOptions options, MainThreadQueue mainThread)
    {
        _options = options;
        _mainThread = mainThread;
        Platform = options.Platform ?? (options.FixedStep is null ? new DesktopPlatform() : new FixedPlatform());
    }

    /// <summary>What the computer itself tells.</summary>
    public IPlatform Platform { get; }

    /// <summary>The time on the computer's own clock.</summary>
    public DateTime LocalNow => TimeZoneInfo.ConvertTimeFromUtc(Platform.UtcNow, Platform.TimeZone);

    public string ProductName => _options.ProductName;

    /// <summary>The program's version as people write it, such as "1.2.0".</summary>
    public string Version => _options.Version;

    /// <inheritdoc cref="EngineOptions.Revision"/>
    public int Revision => _options.Revision;

    /// <summary>The program's unique name, such as "com.orvel.zoomvale".</summary>
    public string PackageId => _options.PackageId;

    /// <summary>A text that stays the same as long as the player's data; made once.</summary>
    public string Id => _id ??= _options.DataFolder.Length == 0 ? DeviceIdFile.NewId() : DeviceIdFile.Load(_options.DataFolder);

    /// <summary>Where the game keeps the player's files. Exists.</summary>
    public string PersistentFolder => SafeFile.EnsureFolder(Path.Combine(Root, "data"));

    /// <summary>Where the framework keeps files that are no business of the player. Exists.</summary>
    public string InternalFolder => SafeFile.EnsureFolder(Path.Combine(Root, "files"));

    /// <summary>Where the files lie that ship with the game.</summary>
    public string BuiltInFolder => _options.ContentFolder;

    /// <summary>Raised on the main thread when the computer loses its network or gets another one.</summary>
    public event Action<NetworkReach>? NetworkChanged
    {
        add
        {
            if (_networkChanged is null) ListenToNetwork();
            _networkChanged += value;
        }
        remove => _networkChanged -= value;
    }

    /// <summary>Bytes that can still be written where the player's data lives.</summary>
    public long FreeSpace => Platform.FreeSpace(Root);

    /// <summary>The size in bytes of the drive where the player's data lives.</summary>
    public long TotalSpace => Platform.TotalSpace(Root);

    // Without a data folder the files go to a temporary one, which ends with the engine.
    private string Root => _root ??= _options.DataFolder.Length > 0
        ? Directory.CreateDirectory(_options.DataFolder).FullName
        : Directory.CreateTempSubdirectory("zoomvale-").FullName;

    /// <summary>
    /// Shows a page or starts a letter, outside the game. Only http, https and mailto: the system would run programs and open files as well.
    /// </summary>
    public bool OpenAddress(string address)
    {
        if (Uri.TryCreate(address, UriKind.Absolute, out var uri) && uri.Scheme is "http" or "https" or "mailto") return Platform.Open(uri);
        Log.Warning($"Only http, https and mailto addresses are opened, not \"{address}\".");
        return false;
    }

    public void Dispose()
    {
        Platform.NetworkChanged -= AskNetwork;
        if (_root is null || _options.DataFolder.Length > 0) return;
        Directory.Delete(_root, true);
        _root = null;
    }

    private void ListenToNetwork()
    {
        _toldNetwork = Platform.Network;
        Platform.NetworkChanged -= AskNetwork;
        Platform.NetworkChanged += AskNetwork;
    }

    private void AskNetwork() => _mainThread.Post(() =>
    {
        var network = Platform.Network;
        if (network == _toldNetwork) return;
        _toldNetwork = network;
        Guard.Raise(_networkChanged, network);
    });
}
