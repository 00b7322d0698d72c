namespace Orvel.Platforms;

/// <summary>What the framework asks of the system that it runs on.</summary>
public interface IPlatformService
{
    IUriHandler UriHandler { get; }

    /// <summary>The version of the operating system; null when it has none of at least two numbers.</summary>
    Version? Version { get; }

    /// <summary>A message box of the system's own, to be filled and shown.</summary>
    INativeDialog CreateNativeDialog();

    /// <summary>Whether another app is on the device, by its unique name.</summary>
    bool IsInstalled(string id);
}
