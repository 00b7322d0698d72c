using System.Globalization;
using System.IO;

namespace Orvel.Engine;

/// <summary>
/// The code of the compiler that a driver has for drawing in software: some 40 MB, which it needs only while shaders are made. What is let go comes back page by page
/// from the system's own copy of the file when it runs again.
/// </summary>
internal static unsafe class CompilerCode
{
    private const string Library = "/libLLVM", Pages = "/proc/self/maps";

    /// <summary>In frames. Screens make their shaders one after the other.</summary>
    private const int Rest = 30;

    private const int DontNeed = 4;

    private static readonly delegate* unmanaged<void*, nuint, int, int> s_advise = (delegate* unmanaged<void*, nuint, int, int>)ProcessMemory.Find("madvise");

    private static int s_rested;

    /// <summary>Notes that a shader is made.</summary>
    public static void Use() => s_rested = 0;

    /// <summary>Once a frame: lets go of the code when no shader was made for a while.</summary>
    public static void EndFrame()
    {
        if (s_rested < Rest && ++s_rested == Rest) Release();
    }

    /// <summary>On the game's own thread, which alone can unload the driver. Threads of the driver may run the code meanwhile: what they need comes back at once.</summary>
    public static void Release()
    {
        if (!OperatingSystem.IsLinux() || s_advise is null) return;
        // Looked up each time: a driver that was loaded anew lies elsewhere.
        var (start, length) = Find();
        if (length > 0) s_advise((void*)start, length, DontNeed);
    }

    // Only the part that can be run: the system can read that again, while others hold addresses that were filled in.
    private static (nuint Start, nuint Length) Find()
    {
        try
        {
            foreach (var line in File.ReadLines(Pages))
                if (line.Contains(Library, StringComparison.Ordinal) && line.Split(' ', 3) is [var range, "r-xp", _] && range.Split('-') is [var from, var to])
                    return (Read(from), Read(to) - Read(from));
        }
        catch (Exception failure) when (failure is IOException or UnauthorizedAccessException)
        {
            Log.Warning($"Where the driver's compiler lies can't be read: {failure.Message}");
        }

        return default;
    }

    private static nuint Read(string address) => nuint.Parse(address, NumberStyles.HexNumber, CultureInfo.InvariantCulture);
}
