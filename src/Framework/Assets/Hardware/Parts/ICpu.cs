using System.Runtime.InteropServices;

namespace Orvel.Hardware;

public interface ICpu : IHardwareDevice
{
    /// <summary>How many programs can truly run at a time.</summary>
    int Count { get; }

    /// <summary>In megahertz; 0 when the system doesn't tell.</summary>
    int Frequency { get; }

    string Name { get; }
}

/// <inheritdoc/>
public sealed class GenericCpu : ICpu
{
    public int Count => Environment.ProcessorCount;

    public int Frequency => 0;

    public string Name => RuntimeInformation.ProcessArchitecture.ToString();
}
