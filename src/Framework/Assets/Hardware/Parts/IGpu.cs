namespace Orvel.Hardware;

public interface IGpu : IHardwareDevice
{
    /// <summary>The maker's number for the card; 0 when the driver doesn't tell.</summary>
    int ID { get; }

    /// <summary>Whether pictures are drawn beside the game's own thread.</summary>
    bool IsMultiThreaded { get; }

    /// <summary>In megabytes; 0 when the driver doesn't tell.</summary>
    int MemorySize { get; }

    string Name { get; }

    /// <summary>The version of the shading language that shaders are written in, times 10.</summary>
    int ShaderLevel { get; }

    /// <summary>The way in which the game talks to the card.</summary>
    string Type { get; }

    /// <summary>Whether textures begin with their upper row.</summary>
    bool UvStartsAtTop { get; }

    string Vendor { get; }

    int VendorID { get; }

    /// <summary>The driver's version.</summary>
    string Version { get; }
}

/// <inheritdoc/>
public sealed class GenericGpu : IGpu
{
    public int ID => 0;

    public bool IsMultiThreaded => false;

    public int MemorySize => 0;

    public string Name => Graphics.Card.Name;

    public int ShaderLevel => 33;

    public string Type => "OpenGL";

    public bool UvStartsAtTop => false;

    public string Vendor => Graphics.Card.Vendor;

    public int VendorID => 0;

    public string Version => Graphics.Card.Version;
}
