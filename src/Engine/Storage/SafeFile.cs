using System.IO;

namespace Orvel.Engine;

/// <summary>Writes files so that a program killed at any moment leaves the old contents or the new ones, never a part.</summary>
public static class SafeFile
{
    /// <summary>Replaces a file's contents and returns when they are on the disk. The old contents can be kept as a backup.</summary>
    public static void Write(string path, ReadOnlySpan<byte> contents, string? backupPath = null)
    {
        if (Path.GetDirectoryName(path) is { Length: > 0 } folder) Directory.CreateDirectory(folder);
        var fresh = path + ".new";
        using (var stream = new FileStream(fresh, FileMode.Create, FileAccess.Write, FileShare.None, 0))
        {
            stream.Write(contents);
            stream.Flush(true);
        }

        if (backupPath is not null && File.Exists(path)) File.Replace(fresh, path, backupPath);
        else File.Move(fresh, path, true);
    }

    /// <summary>Moves a damaged file out of the way, so that nothing overwrites it, and answers its new path.</summary>
    public static string SetAside(string path)
    {
        for (var number = 1; ; number++)
        {
            var aside = $"{path}.damaged{number}";
            if (File.Exists(aside)) continue;
            File.Move(path, aside);
            return aside;
        }
    }
}
