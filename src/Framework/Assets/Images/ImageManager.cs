using System.IO;

namespace Orvel.Images;

/// <summary>Keeps pictures as PNG files. Errors of the disk reach the caller.</summary>
public static class ImageManager
{
    /// <summary>Writes a picture in place of one with the same name; makes the folder when it is missing.</summary>
    public static void SaveTextureToDisk(string directory, string filename, Texture2D texture) =>
        SafeFile.Write(Path.Combine(directory, filename), texture.ToPng());

    /// <summary>The picture in a file, as a texture that belongs to the caller; null when there is none.</summary>
    public static Texture2D? LoadTextureFromDisk(string directory, string filename)
    {
        var path = Path.Combine(directory, filename);
        return File.Exists(path) ? Texture2D.Decode(SafeFile.ReadBytes(path)) : null;
    }

    public static void DeleteFileFromDisk(string directory, string filename)
    {
        var path = Path.Combine(directory, filename);
        if (File.Exists(path)) File.Delete(path);
    }
}
