using Orvel.Json;

namespace Orvel.Configurations;

public delegate void DataServerRequestCallback(DataServerRequest request);

public enum DataServerRequestError
{
    Unknown = -1,
    Ok = 0,
    NoInternet = 1,

    /// <summary>Somebody asks for the same document already.</summary>
    Duplicate = 2,

    /// <summary>The server refuses the document.</summary>
    Invalid = 3,

    ServerError = 4,

    /// <summary>The document isn't the maker's.</summary>
    VerificationError = 5,
}

/// <summary>Asks the configuration server for one document.</summary>
public sealed class DataServerRequest(string key, DataServerRequestCallback? callback = null)
{
    private JsonFile? _processedJsonFile;

    public string Key { get; } = key;

    /// <summary>Is told of the answer, and of each failure before it.</summary>
    public DataServerRequestCallback? RequestCallback { get; set; } = callback;

    /// <summary>What the server calls the copy that we hold; empty without one.</summary>
    public string Hash { get; set; } = "";

    /// <summary>The answer: the document's text and what follows it.</summary>
    public string Data { get; private set; } = "";

    public string ErrorMessage { get; private set; } = "";

    public DataServerRequestError ErrorType { get; private set; }

    public bool DidError => ErrorType != DataServerRequestError.Ok;

    public bool IsSent { get; internal set; }

    public bool IsCanceled { get; private set; }

    public bool IsGdprComplianceRequired { get; internal set; } = true;

    /// <summary>Keeps the answer for the next start.</summary>
    public bool WriteToDisk { get; set; }

    /// <summary>The answer as a document; empty before it and after an error.</summary>
    public JsonFile ProcessedJsonFile => _processedJsonFile ??= JsonFileExtensions.Parse(Key, DidError ? "" : Data);

    public void Send() => DataServerClient.Instance.Request(this);

    public void Cancel() => IsCanceled = true;

    /// <summary>Makes the request ready to be sent again.</summary>
    public void Reset()
    {
        IsSent = IsCanceled = false;
        SetError(DataServerRequestError.Ok, "");
    }

    public void SetError(DataServerRequestError type, string message)
    {
        ErrorType = type;
        ErrorMessage = message;
        _processedJsonFile = null;
    }

    /// <summary>Tells the callback; a request without one has nothing more to wait for.</summary>
    public void RequestComplete()
    {
        if (RequestCallback is null)
        {
            Cancel();
            return;
        }

        // One reader that fails must not keep the others from their documents.
        foreach (var callback in Delegate.EnumerateInvocationList(RequestCallback)) Guard.Call(callback, one => one(this));
    }

    internal void SetData(string data)
    {
        Data = data;
        SetError(DataServerRequestError.Ok, "");
    }
}
