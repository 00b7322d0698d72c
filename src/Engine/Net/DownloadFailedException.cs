namespace Orvel.Engine;

/// <summary>An answer came, but its receiver could not or would not take it in.</summary>
internal sealed class DownloadFailedException(string message) : Exception(message);
