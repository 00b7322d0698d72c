using Orvel.Json;

namespace Orvel.Configurations;

/// <summary>Values that are read from a document under a key.</summary>
public abstract partial class DynamicConfiguration : DataAsset
{
    /// <summary>Raised when another document was read.</summary>
    public event Action<DynamicConfiguration>? Updated;

    protected abstract string Key { get; }

    /// <summary>Reads the document that ships with the program.</summary>
    public virtual void Load()
    {
        if (JsonFile.DefaultPathWithKey(Key) is not { } path) return;
        var document = Create<JsonFile>();
        document.Initialize(path);
        Reload(document);
    }

    protected abstract void LoadFromJsonFile(JsonFile document);

    protected virtual void Reload(JsonFile document)
    {
        if (document.Values.Count == 0) return;
        LoadFromJsonFile(document);
        InvokeUpdatedEvent(this);
    }

    protected void InvokeUpdatedEvent(DynamicConfiguration configuration) => Updated?.Invoke(configuration);
}

/// <summary>A configuration whose document can say other values for some devices.</summary>
public abstract partial class FilterableConfiguration : DynamicConfiguration;
