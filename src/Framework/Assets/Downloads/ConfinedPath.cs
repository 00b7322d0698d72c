using System.IO;

namespace Orvel.Downloads;

/// <summary>Turns names that come from a server into paths that can't leave a folder.</summary>
internal static class ConfinedPath
{
    /// <summary>The full path of a name below a folder; null for a name that leads anywhere else, or to the folder itself.</summary>
    public static string? Below(string folder, string? name)
    {
        // A backslash and a colon are harmless on one system and lead elsewhere on another.
        if (string.IsNullOrEmpty(name) || name.AsSpan().ContainsAny('\0', '\\', ':') || Path.IsPathRooted(name)) return null;
        var root = Path.TrimEndingDirectorySeparator(Path.GetFullPath(folder)) + Path.DirectorySeparatorChar;
        var path = Path.GetFullPath(Path.Combine(root, name));
        return path.Length > root.Length && path.StartsWith(root, StringComparison.Ordinal) && !Path.EndsInDirectorySeparator(path) ? path : null;
    }
}
