using System.Runtime.InteropServices;

namespace Orvel.Engine;

/// <summary>The terminal that the program was started from, for what it has to say there.</summary>
public static partial class CallersConsole
{
    private const uint OfParent = uint.MaxValue;

    /// <summary>False when the program was started by its icon, where nobody reads what it writes.</summary>
    public static bool IsThere => !Console.IsInputRedirected || !Console.IsOutputRedirected || !Console.IsErrorRedirected;

    /// <summary>Windows gives a program with a window no console, not even its caller's. Call this before anything is written.</summary>
    public static void Join()
    {
        if (!OperatingSystem.IsWindows() || !AttachConsole(OfParent)) return;
        // The caller didn't wait, so its next prompt stands there already.
        if (!Console.IsOutputRedirected) Console.Out.WriteLine();
    }

    [LibraryImport("kernel32")]
    [return: MarshalAs(UnmanagedType.Bool)]
    private static partial bool AttachConsole(uint process);
}
