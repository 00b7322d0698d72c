using Orvel.Authentication;
using Orvel.Core;
using Orvel.Debugging;
using Orvel.Json;

namespace Orvel.Configurations;

/// <summary>
/// Values that the maker can change after the app was built. They are read from a document under a key: first the one that ships with the app or
/// the last one that the server sent, then the server's answer. Make one with <c>Create</c>, <see cref="Load()"/> it, read its fields and listen
/// to <see cref="Updated"/>.
/// </summary>
public abstract partial class DynamicConfiguration : DataAsset
{
    private static readonly PerEngine<IUserProperties?> s_userProperties = new(() => null);

    private readonly Metadata _metadata = new();
    private Location _location = Location.Local;
    private Location _previousLocation;

    /// <summary>Raised when a document with other values was read.</summary>
    public event Action<DynamicConfiguration>? Updated;

    /// <summary>Raised after each answer of the server that holds a document, also one that changes nothing.</summary>
    public event Action<DynamicConfiguration>? ServerResponseReceived;

    /// <summary>Raised when the server has no document for us.</summary>
    public event Action<DynamicConfiguration>? ErrorReceived;

    /// <summary>Where a document came from.</summary>
    public enum Location
    {
        None = 0,
        Local = 1,
        DataServer = 2,
        AbTest = 8,
    }

    /// <summary>The places by the names that telemetry knows.</summary>
    public static IReadOnlyDictionary<Location, string> LocationMap { get; } = new Dictionary<Location, string>
    {
        [Location.Local] = "local",
        [Location.DataServer] = "dataServer",
        [Location.AbTest] = "abTest",
    };

    /// <summary>Is told where each configuration came from.</summary>
    public static IUserProperties? UserProperties
    {
        private get => s_userProperties.Value;
        set => s_userProperties.Value = value;
    }

    /// <summary>The document that the fields were read from; null before the first.</summary>
    public JsonFile? Configuration { get; private set; }

    /// <summary>True where the strict European rules on data hold, and while that isn't known.</summary>
    public bool IsGdprComplianceRequired { get; private set; } = true;

    /// <summary>The server has answered, with a document or an error.</summary>
    public bool DidReceiveDataServerCallback { get; private set; }

    /// <summary>The server has sent a document.</summary>
    public bool DidReceiveDataFromServer { get; private set; }

    protected static bool IsDeviceAuthenticated => CoreServices.Get<IAuthenticationService>() is { IsAuthenticated: true };

    /// <summary>The name of the document.</summary>
    protected abstract string Key { get; }

    /// <summary>Whether the server's document is kept for the next start. Without that, only the server's answer counts.</summary>
    protected virtual bool IsCacheEnabled => true;

    public virtual void Load() => Load(Key);

    public virtual void Load(string key)
    {
        if (!IsCacheEnabled) DataServerClient.DeleteFromCache(key);
        if (IsCacheEnabled && DataServerClient.IsInstanceNull && DataServerClient.CachedJsonFileForKey(key) is { } document) Read(document);
        else OnDataServerClientInitialized();
    }

    /// <summary>For code that changed fields by hand and wants listeners to know.</summary>
    public virtual void OnFieldsModified() => InvokeUpdatedEvent(this);

    protected override void OnEnable()
    {
        base.OnEnable();
        DataServerClient.OnDataServerInitialized += OnDataServerClientInitialized;
        _metadata.VersionChanged += OnVersionChanged;
    }

    protected override void OnDisable()
    {
        base.OnDisable();
        DataServerClient.OnDataServerInitialized -= OnDataServerClientInitialized;
        _metadata.VersionChanged -= OnVersionChanged;
    }

    /// <summary>Reads the fields; what the document lacks gets its default.</summary>
    protected abstract void LoadFromJsonFile(JsonFile document);

    /// <summary>Another version of the document came, not the first one.</summary>
    protected virtual void OnVersionChanged(Version previous, Version current)
    {
    }

    /// <summary>Runs before a document is compared with the present one.</summary>
    protected virtual void Preprocess(JsonFile document)
    {
    }

    protected virtual void OnServerResponseError(DataServerRequest request) => ErrorReceived?.Invoke(this);

    /// <summary>Takes a document, unless it says the same as the present one.</summary>
    protected virtual void Reload(JsonFile? document)
    {
        if (document is null || document.Values.Count == 0) return;
        var present = Configuration;
        try
        {
            Preprocess(document);
            UpdateUserProperties();
            if (JsonFileExtensions.IsEqualByValue(document, present)) return;
            Configuration = document;
            _metadata.Load(document.Values);
            LoadFromJsonFile(document);
        }
        catch
        {
            GoBackTo(present);
            throw;
        }

        Vudiror.LogFormat(nameof(DynamicConfiguration), "Updated configuration: \"{0}\".", Key);
        if (IsDeviceAuthenticated) JsonFileExtensions.WriteFile(document, DataServerClient.GetDebugFilePath(Key)!);
        InvokeUpdatedEvent(this);
    }

    protected void InvokeUpdatedEvent(DynamicConfiguration configuration) => Updated?.Invoke(configuration);

    protected void SetLocation(Location location) => _location = location;

    /// <summary>Tells telemetry once for each change of place.</summary>
    protected void UpdateUserProperties()
    {
        if (_location == _previousLocation) return;
        if (UserProperties is { } properties && LocationMap.TryGetValue(_location, out var place))
            properties["CONFIG_" + Key.ToUpperInvariant()] = place;
        _previousLocation = _location;
    }

    private void Read(JsonFile document)
    {
        try
        {
            Reload(document);
        }
        catch (Exception failure) when (Configuration != document && DataServerClient.CachedJsonFileForKey(Key) is { } builtIn)
        {
            Log.Exception(failure);
            Reload(builtIn);
        }
    }

    /// <summary>
    /// After a document that can't be read. Its copy goes: it would fail at each start, before the server is asked for a better one.
    /// </summary>
    private void GoBackTo(JsonFile? present)
    {
        DataServerClient.Forget(Key);
        Configuration = present;
        // Before the first document the fields have their defaults.
        LoadFromJsonFile(present ?? new JsonFile());
    }

    private void OnDataServerClientInitialized()
    {
        IsGdprComplianceRequired = DataServerClient.IsGdprComplianceRequired(Key);
        var document = DataServerClient.GetJsonFileForKey(Key, OnDataServerResponse);
        if (IsCacheEnabled) Read(document);
    }

    private void OnDataServerResponse(DataServerRequest request)
    {
        if (!this.Exists()) return;
        DidReceiveDataServerCallback = true;
        IsGdprComplianceRequired = request.IsGdprComplianceRequired;
        if (request.DidError || request.Data.Length == 0)
        {
            OnServerResponseError(request);
            return;
        }

        SetLocation(Location.DataServer);
        Reload(JsonFileExtensions.Parse(Key, request.Data));
        DidReceiveDataFromServer = true;
        Guard.Raise(ServerResponseReceived, this);
    }
}
