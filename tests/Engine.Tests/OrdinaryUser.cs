using System.Runtime.InteropServices;

namespace Orvel.Engine.Tests;

/// <summary>Until it is disposed, this thread uses files as an ordinary user: nothing is closed to the user "root" of a build machine.</summary>
public sealed class OrdinaryUser : IDisposable
{
    public const int Id = 12345;

    private readonly int _self = SetUserForFiles(Id);

    public void Dispose() => SetUserForFiles(_self);

    // Answers who it was.
    [DllImport("libc", EntryPoint = "setfsuid")]
    private static extern int SetUserForFiles(int user);
}
