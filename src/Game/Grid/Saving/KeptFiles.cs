using System.IO;
using System.Linq;

namespace Orvel.Racing.Grids;

/// <summary>
/// What a folder should have got that takes no files, since it belongs to somebody else or lies on a read-only medium. A child plays on with these.
/// </summary>
/// <param name="change">Writes a file, or deletes it when it is given no contents; false when that failed.</param>
internal sealed class KeptFiles(string folder, Func<string, byte[]?, bool> change)
{
    private readonly Dictionary<string, byte[]?> _contents = [];

    public bool IsShut { get; private set; }

    /// <summary>What is kept, by path; null for a file that is to go.</summary>
    public IReadOnlyDictionary<string, byte[]?> Contents => _contents;

    /// <summary>Whether the player has such a file, wherever it is.</summary>
    public bool Has(string path) => _contents.TryGetValue(path, out var kept) ? kept is not null : File.Exists(path);

    /// <summary>
    /// Changes a file, or keeps the change for a shut folder. False when the folder refused it just now: who asked tells the player, and the next one
    /// is kept without a word.
    /// </summary>
    /// <param name="contents">Null to delete the file.</param>
    public bool Change(string path, byte[]? contents)
    {
        var wasShut = IsShut;
        if (!wasShut && Apply(path, contents)) return true;
        if (!wasShut) FindOutWhetherShut();
        if (IsShut) _contents[path] = contents;
        return wasShut;
    }

    /// <summary>Tries the folder anew, since somebody may have mended it. Once it takes files, all that was kept goes there.</summary>
    public void WriteAll()
    {
        if (!IsShut && _contents.Count == 0) return;
        FindOutWhetherShut();
        if (IsShut) return;
        foreach (var (path, contents) in _contents.ToArray()) Apply(path, contents);
    }

    /// <summary>A folder that turns out to be shut is logged once.</summary>
    public void FindOutWhetherShut()
    {
        var wasShut = IsShut;
        IsShut = false;
        try
        {
            // Whoever mended it may have taken it away.
            SafeFile.EnsureFolder(folder);
            File.Create(Path.Combine(folder, $"{Guid.NewGuid():N}"), 1, FileOptions.DeleteOnClose).Dispose();
        }
        catch (Exception failure) when (failure is IOException or UnauthorizedAccessException)
        {
            IsShut = true;
            if (!wasShut) Log.Error($"Files are kept in memory until {folder} takes them: {failure.Message}");
        }
    }

    private bool Apply(string path, byte[]? contents)
    {
        if (!change(path, contents)) return false;
        _contents.Remove(path);
        return true;
    }
}
