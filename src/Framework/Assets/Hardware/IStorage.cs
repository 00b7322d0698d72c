namespace Orvel.Hardware;

/// <summary>Where the player's data lies.</summary>
public interface IStorage
{
    /// <summary>The bytes that the program wants to have free.</summary>
    const long RequiredDiskSpace = 100_000_000;

    /// <summary>Bytes that can still be written.</summary>
    long AvailableFreeSpace { get; }

    bool HasDiskSpace => AvailableFreeSpace >= RequiredDiskSpace;
}
