using System.IO;

namespace Orvel.Engine;

/// <summary>
/// Held while a program uses a data folder. A game that is started twice, as quick fingers do, would write its older view over the other's progress.
/// </summary>
public sealed class FolderLock : IDisposable
{
    private const UnixFileMode OpenFolder = UnixFileMode.UserRead | UnixFileMode.UserWrite | UnixFileMode.UserExecute;

    private readonly FileStream _file;

    private FolderLock(FileStream file) => _file = file;

    /// <summary>
    /// Takes the folder; null when another program has it. The system lets go of it when this program ends, however it ends.
    /// Throws <see cref="DataFolderException"/> where nothing can be written.
    /// </summary>
    public static FolderLock? TryTake(string folder)
    {
        var path = Path.Combine(folder, "in-use");
        try
        {
            SafeFile.EnsureFolder(folder);
            MakeWritable(folder);
            // A drive that is read-only fails as a file that is in use does, so it is tried by itself.
            File.Create($"{path}.{Guid.NewGuid():N}", 1, FileOptions.DeleteOnClose).Dispose();
            if (Directory.Exists(path)) SafeFile.SetAside(path);
            return TryOpen(path);
        }
        catch (Exception failure) when (failure is IOException or UnauthorizedAccessException)
        {
            throw new DataFolderException(folder, failure);
        }
    }

    public void Dispose() => _file.Dispose();

    // A backup may come back read-only. Windows neither replaces such files nor deletes them; elsewhere a folder that is so takes no new ones.
    private static void MakeWritable(string folder)
    {
        var home = new DirectoryInfo(folder);
        MakeWritable(home);
        // A folder is told before its contents are read.
        foreach (var entry in home.EnumerateFileSystemInfos("*", new EnumerationOptions { RecurseSubdirectories = true })) MakeWritable(entry);
    }

    private static void MakeWritable(FileSystemInfo entry)
    {
        try
        {
            if (entry is FileInfo { IsReadOnly: true } file) file.IsReadOnly = false;
            else if (entry is DirectoryInfo && !OperatingSystem.IsWindows() && (entry.UnixFileMode & OpenFolder) != OpenFolder)
                entry.UnixFileMode |= OpenFolder;
        }
        catch (Exception failure) when (failure is IOException or UnauthorizedAccessException)
        {
            // It belongs to somebody else. On Linux and macOS another file can take its place all the same.
        }
    }

    private static FolderLock? TryOpen(string path)
    {
        try
        {
            return new FolderLock(Open(path));
        }
        catch (IOException)
        {
            return null;
        }
        catch (UnauthorizedAccessException)
        {
            // It is always empty, so a new one does as well.
            File.Delete(path);
            return new FolderLock(Open(path));
        }
    }

    private static FileStream Open(string path) => new(path, FileMode.OpenOrCreate, FileAccess.ReadWrite, FileShare.None);
}

/// <summary>The player's data has no place to live; the message is for a person.</summary>
public sealed class DataFolderException(string folder, Exception reason)
    : Exception($"Tracks and progress can't be saved in {folder}: {reason.Message}", reason)
{
    public string Folder { get; } = folder;
}
