namespace Orvel.Engine;

/// <summary>What the graphics driver tells about itself; empty texts while nothing is drawn.</summary>
public sealed record GraphicsCard(string Name, string Vendor, string Version)
{
    /// <summary>True when the processor draws, because there is no graphics hardware or no driver for it.</summary>
    public bool IsSoftware { get; } =
        Name.Contains("llvmpipe", StringComparison.OrdinalIgnoreCase) || Name.Contains("softpipe", StringComparison.OrdinalIgnoreCase);
}
