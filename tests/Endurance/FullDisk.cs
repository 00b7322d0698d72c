namespace Orvel.Endurance;

/// <summary>While it lives, the disk of the data folder has little or no room. What is deleted makes some.</summary>
internal sealed class FullDisk : IDisposable
{
    private readonly FixedPlatform _platform;
    private readonly long _space;

    /// <param name="left">Bytes that are still free.</param>
    public FullDisk(FixedPlatform platform, Sandbox sandbox, int left)
    {
        _platform = platform;
        _space = platform.Space;
        platform.Space = left;
        var room = sandbox.Size + left;
        SafeFile.Disk = size =>
        {
            if (sandbox.Size + size > room) throw new IOException("No space left on device");
        };
    }

    public void Dispose()
    {
        SafeFile.Disk = null;
        _platform.Space = _space;
    }
}
