namespace Orvel.Hardware;

/// <summary>Where the player's data lies.</summary>
public interface IStorage : IHardwareDevice
{
    /// <summary>Bytes without which the program doesn't start.</summary>
    const long RequiredDiskSpace = 100_000_000;

    /// <summary>Bytes that can still be written.</summary>
    long AvailableFreeSpace { get; }

    /// <summary>Whether <see cref="RequiredDiskSpace"/> is there.</summary>
    bool HasDiskSpace { get; }

    /// <summary>The size in bytes.</summary>
    long TotalSize { get; }
}

/// <summary>The drive of the data folder. Others don't matter: nothing of the player lies there.</summary>
public sealed class GenericStorage : IStorage
{
    public long AvailableFreeSpace => Device.FreeSpace;

    public bool HasDiskSpace => AvailableFreeSpace >= IStorage.RequiredDiskSpace;

    public long TotalSize => Device.TotalSpace;
}
