using System.IO;
using System.Threading;

namespace Orvel.Engine;

/// <summary>
/// Tries again while another program holds a file. On Windows a virus scanner does so with every new one, for some 30 milliseconds, in which
/// nobody can read it, move it or take its place.
/// </summary>
internal static class HeldFile
{
    // The systems' numbers for it; the last is the first of three.
    private const int WouldBlock = 11, WouldBlockOnMac = 35, SharingViolation = 32, LockViolation = 33, CantReplace = 1175;

    private const int MostTries = 20;

    /// <summary>Milliseconds between two tries.</summary>
    private const int Pause = 25;

    /// <summary>A test lets go of its file in place of the pause.</summary>
    [ThreadStatic] private static Action? s_pause;

    public static Action? PauseOfThisThread
    {
        set => s_pause = value;
    }

    public static void Await(Action work) => Await(() =>
    {
        work();
        return true;
    });

    public static T Await<T>(Func<T> work)
    {
        for (var tries = 1; ; tries++)
        {
            try
            {
                return work();
            }
            catch (Exception failure) when (tries < MostTries && IsHeld(failure))
            {
                if (s_pause is null) Thread.Sleep(Pause);
                else s_pause();
            }
        }
    }

    // Windows refuses to replace a held file as it refuses one that belongs to somebody else, and says which only where it can.
    private static bool IsHeld(Exception failure) => !OperatingSystem.IsWindows()
        ? failure is IOException { HResult: WouldBlock or WouldBlockOnMac }
        : failure is UnauthorizedAccessException ||
          (failure.HResult & 0xffff) is SharingViolation or LockViolation or (>= CantReplace and <= CantReplace + 2);
}
