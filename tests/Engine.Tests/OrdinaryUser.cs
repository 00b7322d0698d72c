using System.IO;
using System.Runtime.InteropServices;
using System.Runtime.Versioning;

namespace Orvel.Engine.Tests;

/// <summary>Until it is disposed, this thread uses files as an ordinary user: nothing is closed to the user "root" of a build machine.</summary>
public sealed class OrdinaryUser : IDisposable
{
    public const int Id = 12345;

    private readonly int _self = SetUserForFiles(Id);

    /// <summary>False where an ordinary user can't reach the game itself, as in the closed home of "root".</summary>
    [SupportedOSPlatformGuard("linux")]
    public static bool CanPlay
    {
        get
        {
            if (!OperatingSystem.IsLinux()) return false;
            if (!Environment.IsPrivilegedProcess) return true;
            for (var folder = new DirectoryInfo(AppContext.BaseDirectory); folder is not null; folder = folder.Parent)
                if (!folder.UnixFileMode.HasFlag(UnixFileMode.OtherExecute)) return false;
            return true;
        }
    }

    public void Dispose() => SetUserForFiles(_self);

    // Answers who it was.
    [DllImport("libc", EntryPoint = "setfsuid")]
    private static extern int SetUserForFiles(int user);
}
