using System.Runtime.InteropServices;

namespace Orvel.Hardware;

public interface ICpu : IHardwareDevice
{
    /// <summary>The number of logical processors.</summary>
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
