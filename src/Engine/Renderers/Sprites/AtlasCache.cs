using System.IO;

namespace Orvel.Engine;

/// <summary>Painted pages on disk, so that the second start needn't paint them. Losing them costs nothing but time.</summary>
internal sealed class AtlasCache(string folder)
{
    /// <summary>Bytes that are left to the player's tracks; with less, pages are painted at each start.</summary>
    private const long SpareSpace = 50 << 20;

    /// <summary>The running engine's, or null when it keeps no data.</summary>
    public static AtlasCache? Current =>
        GameEngine.Current.Options.DataFolder.Length == 0 ? null : new AtlasCache(Path.Combine(Device.InternalFolder, "Pictures"));

    /// <summary>Reads the pixels that were written under the same key; false when there are none or the file is damaged.</summary>
    public bool TryRead(string name, string key, Span<byte> pixels)
    {
        try
        {
            return File.Exists(PathOf(name, key)) && PixelRuns.TryUnpack(SafeFile.ReadBytes(PathOf(name, key)), pixels);
        }
        catch (Exception failure) when (failure is IOException or UnauthorizedAccessException)
        {
            return false;
        }
    }

    /// <summary>Keeps the pixels in place of those that the page had before.</summary>
    public void Write(string name, string key, ReadOnlySpan<byte> pixels)
    {
        try
        {
            Directory.CreateDirectory(folder);
            foreach (var old in Directory.EnumerateFiles(folder, NameOf(name) + ".*")) HeldFile.Await(() => File.Delete(old));
            if (DriveSpace.Free(folder) < SpareSpace) return;
            // Under the page's name, so that the next writing removes what is left of one that failed.
            var path = PathOf(name, key);
            File.WriteAllBytes(path + ".new", PixelRuns.Pack(pixels));
            HeldFile.Await(() => File.Move(path + ".new", path, true));
        }
        catch (Exception failure) when (failure is IOException or UnauthorizedAccessException)
        {
            Log.Warning($"The painted pictures \"{name}\" can't be kept for the next start: {failure.Message}");
        }
    }

    private string PathOf(string name, string key) => Path.Combine(folder, $"{NameOf(name)}.{key}");

    private static string NameOf(string name)
    {
        var letters = name.ToCharArray();
        for (var i = 0; i < letters.Length; i++)
            if (!char.IsAsciiLetterOrDigit(letters[i])) letters[i] = '_';
        return new string(letters);
    }
}
