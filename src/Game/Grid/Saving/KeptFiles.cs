using System.IO;

namespace Orvel.Racing.Grids;

/// <summary>
/// What a folder should have got that takes no files, since it belongs to somebody else or lies on a read-only medium. A child plays on with these.
/// </summary>
internal sealed class KeptFiles(string folder)
{
    private readonly Dictionary<string, string> _texts = [];

    public bool IsShut { get; private set; }

    public IReadOnlyDictionary<string, string> Texts => _texts;

    public void Keep(string path, string text) => _texts[path] = text;

    public void Forget(string path) => _texts.Remove(path);

    /// <summary>Tries the folder anew, since somebody may have mended it. A folder that turns out to be shut is logged once.</summary>
    public void FindOutWhetherShut()
    {
        var wasShut = IsShut;
        IsShut = false;
        try
        {
            File.Create(Path.Combine(folder, $"{Guid.NewGuid():N}"), 1, FileOptions.DeleteOnClose).Dispose();
        }
        catch (Exception failure) when (failure is IOException or UnauthorizedAccessException)
        {
            IsShut = true;
            if (!wasShut) Log.Error($"Tracks are kept in memory until their folder takes them: {failure.Message}");
        }
    }
}
