using System.Buffers.Text;
using System.IO;
using System.Runtime.InteropServices;

namespace Orvel.Engine;

/// <summary>Measures what programs can still take before the system has to make room. Where that can't be measured, there is plenty.</summary>
internal static unsafe partial class MemorySpace
{
    /// <summary>In bytes.</summary>
    public static long Free() =>
        OperatingSystem.IsLinux() ? OnLinux() : OperatingSystem.IsWindows() ? OnWindows() : OperatingSystem.IsMacOS() ? OnMacOS() : long.MaxValue;

    private static long OnLinux()
    {
        try
        {
            // It stands in the third line.
            Span<byte> text = stackalloc byte[256];
            using var file = File.OpenHandle("/proc/meminfo");
            text = text[..RandomAccess.Read(file, text, 0)];
            var name = "MemAvailable:"u8;
            var at = text.IndexOf(name);
            if (at >= 0 && Utf8Parser.TryParse(text[(at + name.Length)..].TrimStart((byte)' '), out long kilobytes, out _)) return kilobytes << 10;
        }
        catch (Exception failure) when (failure is IOException or UnauthorizedAccessException)
        {
            // A sandbox may hide it.
        }

        return long.MaxValue;
    }

    private static long OnWindows()
    {
        // The answer is a record of eight numbers: its own length first, the free bytes third.
        const int length = 8, free = 2;
        var status = stackalloc ulong[length];
        status[0] = length * sizeof(ulong);
        return GlobalMemoryStatusEx(status) ? (long)status[free] : long.MaxValue;
    }

    private static long OnMacOS()
    {
        var ask = (delegate* unmanaged<byte*, void*, nuint*, void*, nuint, int>)ProcessMemory.Find("sysctlbyname");
        if (ask is null) return long.MaxValue;
        int percent;
        nuint length = sizeof(int);
        fixed (byte* name = "kern.memorystatus_level"u8)
            if (ask(name, &percent, &length, null, 0) != 0) return long.MaxValue;
        return GC.GetGCMemoryInfo().TotalAvailableMemoryBytes / 100 * percent;
    }

    [LibraryImport("kernel32")]
    [return: MarshalAs(UnmanagedType.Bool)]
    private static partial bool GlobalMemoryStatusEx(ulong* status);
}
