using System.IO;
using Orvel.Core;
using Orvel.Debugging;
using Orvel.Hardware;

namespace Orvel.Downloads;

/// <summary>What the cache and the downloads ask of the disk.</summary>
internal static class FileWork
{
    /// <summary>In bytes; null when nobody can tell.</summary>
    public static long? FreeSpace => CoreServices.Get<IHardwareService>()?.GetDevice<IStorage>()?.AvailableFreeSpace;

    /// <summary>Logs what the disk refuses, and answers whether the work was done.</summary>
    public static bool Try(string tag, Action work)
    {
        try
        {
            work();
            return true;
        }
        catch (Exception failure) when (failure is IOException or UnauthorizedAccessException)
        {
            Vudiror.LogError(tag, failure.Message);
            return false;
        }
    }
}
