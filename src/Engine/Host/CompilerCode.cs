using System.Globalization;
using System.IO;

namespace Orvel.Engine;

/// <summary>
/// The code of the compiler that a driver has for drawing in software: some 40 MB, which it needs only while it compiles. What is
/// let go comes back page by page from the system's own copy of the file when it runs again. To be made anew with each device, since a driver that
/// was loaded again lies elsewhere.
/// </summary>
internal sealed unsafe class CompilerCode
{
    private const string Library = "/libLLVM", Pages = "/proc/self/maps";

    /// <summary>In frames.</summary>
    private const int Interval = 30;

    private const int DontNeed = 4;

    private static readonly delegate* unmanaged<void*, nuint, int, int> s_advise =
        (delegate* unmanaged<void*, nuint, int, int>)ProcessMemory.Find("madvise");

    private readonly (nuint Start, nuint Length) _place = OperatingSystem.IsLinux() && s_advise is not null ? Find() : default;
    private int _frames;

    /// <summary>
    /// Once a frame: lets go of the code now and then, since the driver doesn't tell when it compiles. It also does so in the middle of
    /// a race, where a finished shader is first drawn in another way. Its threads may run the code meanwhile: what they need comes back at once.
    /// </summary>
    public void EndFrame()
    {
        if (_place.Length > 0 && ++_frames % Interval == 0) s_advise((void*)_place.Start, _place.Length, DontNeed);
    }

    // Only the part that can be run: the system can read that again, while others hold addresses that were filled in.
    private static (nuint Start, nuint Length) Find()
    {
        try
        {
            foreach (var line in File.ReadLines(Pages))
                if (line.Contains(Library, StringComparison.Ordinal) &&
                    line.Split(' ', 3) is [var range, "r-xp", _] && range.Split('-') is [var from, var to])
                {
                    return (Read(from), Read(to) - Read(from));
                }
        }
        catch (Exception failure) when (failure is IOException or UnauthorizedAccessException)
        {
            Log.Warning($"Where the driver's compiler lies can't be read: {failure.Message}");
        }

        return default;
    }

    private static nuint Read(string address) => nuint.Parse(address, NumberStyles.HexNumber, CultureInfo.InvariantCulture);
}
