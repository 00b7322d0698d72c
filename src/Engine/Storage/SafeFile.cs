using System.IO;

namespace Orvel.Engine;

/// <summary>
/// Writes files so that a program killed at any moment leaves the old contents or the new ones, never a part. When another program holds a file
/// for a moment, reading and writing wait for it.
/// </summary>
public static class SafeFile
{
    /// <summary>For tests that fill the disk: hears of the bytes that are to be written, and throws when they don't fit.</summary>
    internal static Action<int>? Disk { get; set; }

    /// <summary>Replaces a file's contents and returns when they are on the disk. The old contents can be kept as a backup.</summary>
    public static void Write(string path, ReadOnlySpan<byte> contents, string? backupPath = null)
    {
        if (Path.GetDirectoryName(path) is { Length: > 0 } folder) Directory.CreateDirectory(folder);
        var fresh = path + ".new";
        using (var stream = HeldFile.Await(() => new FileStream(fresh, FileMode.Create, FileAccess.Write, FileShare.None, 0)))
        {
            Disk?.Invoke(contents.Length);
            stream.Write(contents);
            stream.Flush(true);
        }

        HeldFile.Await(() =>
        {
            if (backupPath is not null && File.Exists(path)) File.Replace(fresh, path, backupPath);
            else File.Move(fresh, path, true);
        });
    }

    public static byte[] ReadBytes(string path) => HeldFile.Await(() => File.ReadAllBytes(path));

    public static string ReadText(string path) => HeldFile.Await(() => File.ReadAllText(path));

    /// <summary>True when there is a file that can be read whole. A folder in its place, or a file far too large for its job, is set aside.</summary>
    public static bool IsFit(string path, long mostBytes)
    {
        if (File.Exists(path) && new FileInfo(path).Length <= mostBytes) return true;
        if (Path.Exists(path)) Log.Error($"{path} can't be what the game wrote there; it is now {SetAside(path)}.");
        return false;
    }

    /// <summary>Makes sure of a folder, and answers its full path. A file in its place is set aside.</summary>
    public static string EnsureFolder(string path)
    {
        if (File.Exists(path)) Log.Error($"{path} must be a folder; the file of that name is now {SetAside(path)}.");
        return Directory.CreateDirectory(path).FullName;
    }

    /// <summary>Moves a damaged file or folder out of the way, so that nothing overwrites it, and answers its new path.</summary>
    public static string SetAside(string path)
    {
        var aside = FreePathBeside(path);
        if (Directory.Exists(path)) Directory.Move(path, aside);
        else File.Move(path, aside);
        return aside;
    }

    /// <summary>Keeps a copy of a damaged file that is about to be replaced, and answers the copy's path.</summary>
    public static string CopyAside(string path)
    {
        var aside = FreePathBeside(path);
        File.Copy(path, aside);
        return aside;
    }

    private static string FreePathBeside(string path)
    {
        var number = 1;
        while (Path.Exists($"{path}.damaged{number}")) number++;
        return $"{path}.damaged{number}";
    }
}
