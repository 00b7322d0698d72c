namespace Orvel.Downloads.Requests;

/// <summary>A request for a file of any kind.</summary>
public sealed class FileDownloadRequest(string relativePath) : AssetDownloadRequest(relativePath)
{
    public override AssetDownloadRequest Clone(string relativePath) => new FileDownloadRequest(relativePath);
}
