using System.IO;

namespace Orvel.Saving.FileStorage;

/// <summary>Where the program keeps files that are no business of the player.</summary>
public static class AndroidFileStorage
{
    /// <inheritdoc cref="GetInternalFilesPath"/>
    public static string? InternalFilesPath => GetInternalFilesPath();

    /// <summary>The folder, or null when the system doesn't give one.</summary>
    public static string? GetInternalFilesPath()
    {
        try
        {
            return Device.InternalFolder;
        }
        catch (Exception failure) when (failure is IOException or UnauthorizedAccessException)
        {
            Log.Error($"There is no folder for internal files: {failure.Message}");
            return null;
        }
    }
}
