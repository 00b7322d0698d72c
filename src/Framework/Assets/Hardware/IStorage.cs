namespace Orvel.Hardware;

/// <summary>Where the player's data lies.</summary>
public interface IStorage
{
    /// <summary>Bytes that can still be written.</summary>
    long AvailableFreeSpace { get; }
}
