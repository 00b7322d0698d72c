using System.Buffers;

namespace Orvel.Engine;

/// <summary>What the graphics driver tells about itself; empty texts while nothing is drawn.</summary>
public sealed record GraphicsCard(string Name, string Vendor, string Version)
{
    // On Linux; on Windows without a driver for its card; on macOS; in browsers' drivers. A virtual machine without a card has its system's. One that
    // draws with the card of the computer around it has names of its own, and is as quick as it proves to be.
    private static readonly SearchValues<string> s_software = SearchValues.Create(
        ["llvmpipe", "softpipe", "Microsoft Basic", "GDI Generic", "Software", "SwiftShader"], StringComparison.OrdinalIgnoreCase);

    /// <summary>True when the processor draws, because there is no graphics hardware or no driver for it.</summary>
    public bool IsSoftware { get; } = Name.AsSpan().ContainsAny(s_software);
}
