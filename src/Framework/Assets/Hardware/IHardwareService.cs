namespace Orvel.Hardware;

/// <summary>The devices that the program can ask, registered as a core service.</summary>
public interface IHardwareService
{
    /// <summary>The device of a kind by its place, or null; the first is the main one.</summary>
    T? GetDevice<T>(int index) where T : class;
}
