namespace Orvel.Downloads.FileIO;

/// <summary>Finds content files. A downloaded copy wins over a built-in one.</summary>
public static class Files
{
    public static StreamingAssets StreamingAssets { get; } = new();

    public static PersistentAssets PersistentAssets { get; } = new();

    public static bool Exists(string relativePath) => GetLocalPath(relativePath).Length > 0;

    /// <summary>Empty when there is no such file.</summary>
    public static string GetLocalPath(string relativePath) =>
        PersistentAssets.Exists(relativePath) ? PersistentAssets.RelativeToAbsolutePath(relativePath)
        : StreamingAssets.Exists(relativePath) ? StreamingAssets.RelativeToAbsolutePath(relativePath) : "";
}
