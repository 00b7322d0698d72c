namespace Orvel.Engine;

/// <summary>How a web request ended.</summary>
public enum WebOutcome
{
    InProgress = 0,
    Success = 1,

    /// <summary>No whole answer came: the name, the connection, its security or the transfer failed, or it took too long.</summary>
    ConnectionError = 2,

    /// <summary>The server answered with an error status.</summary>
    ProtocolError = 3,

    /// <summary>The answer came but could not be taken in.</summary>
    DataProcessingError = 4,
}
