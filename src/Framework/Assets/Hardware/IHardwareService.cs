using System.Diagnostics.CodeAnalysis;

namespace Orvel.Hardware;

/// <summary>What kind of computer the program runs on.</summary>
public enum DeviceType
{
    Unknown = 0,
    Handheld = 1,
    Console = 2,
    Desktop = 3,
}

/// <summary>What the computer tells about itself, and its devices by their interface. Of each kind, the first is the main one.</summary>
public interface IHardwareService
{
    /// <summary>The maker's name for the computer.</summary>
    string DeviceModel { get; }

    /// <summary>The name that its owner gave the computer.</summary>
    string DeviceName { get; }

    DeviceType DeviceType { get; }

    /// <summary>Working memory in megabytes; never below 0.</summary>
    int SystemMemorySize { get; set; }

    /// <summary>Adds a device behind those of its kind, unless it is among them.</summary>
    void AddDevice<T>(T device) where T : class, IHardwareDevice;

    /// <summary>The device of a kind by its place, or null.</summary>
    T? GetDevice<T>(int index = 0) where T : class, IHardwareDevice;

    /// <summary>All devices of a kind, or null when that kind is unknown.</summary>
    IReadOnlyList<T>? GetDevices<T>() where T : class, IHardwareDevice;

    bool TryGetDevice<T>([NotNullWhen(true)] out T? device, int index = 0) where T : class, IHardwareDevice;
}

/// <summary>A part of the computer that <see cref="IHardwareService"/> hands out.</summary>
public interface IHardwareDevice;
