using System.Diagnostics.CodeAnalysis;

namespace Orvel.Hardware;

/// <inheritdoc/>
public class HardwareService : IHardwareService
{
    private readonly Dictionary<Type, object> _devices = [];
    private int _systemMemorySize = (int)Math.Min(Device.Platform.MemorySize >> 20, int.MaxValue);

    public HardwareService()
    {
        if (Device.Platform.BatteryLevel >= 0f) AddDevice<IBattery>(new GenericBattery());
        AddDevice<IDisplay>(new GenericDisplay(Screen));
        AddDevice<ISpeaker>(new GenericSpeaker());
        AddDevice<IStorage>(new GenericStorage());
        AddDevice<IPhotoLibrary>(new GenericPhotoLibrary());
    }

    public string DeviceModel => Device.Platform.Model;

    public string DeviceName => Environment.MachineName;

    public DeviceType DeviceType => DeviceType.Desktop;

    public int SystemMemorySize
    {
        get => _systemMemorySize;
        set => _systemMemorySize = Math.Max(value, 0);
    }

    public void AddDevice<T>(T device) where T : class, IHardwareDevice
    {
        ArgumentNullException.ThrowIfNull(device);
        if (!_devices.TryGetValue(typeof(T), out var known)) _devices.Add(typeof(T), known = new List<T>());
        var devices = (List<T>)known;
        if (!devices.Contains(device)) devices.Add(device);
    }

    public T? GetDevice<T>(int index = 0) where T : class, IHardwareDevice
    {
        ArgumentOutOfRangeException.ThrowIfNegative(index);
        return GetDevices<T>() is { } devices && index < devices.Count ? devices[index] : null;
    }

    public IReadOnlyList<T>? GetDevices<T>() where T : class, IHardwareDevice => _devices.GetValueOrDefault(typeof(T)) as List<T>;

    public bool TryGetDevice<T>([NotNullWhen(true)] out T? device, int index = 0) where T : class, IHardwareDevice =>
        (device = GetDevice<T>(index)) is not null;
}
