namespace Orvel.Hardware;

public interface INetworkAdapter : IHardwareDevice
{
    bool IsInternetAvailable { get; }

    NetworkReach Reachability { get; }
}

/// <inheritdoc/>
public sealed class GenericNetworkAdapter : INetworkAdapter
{
    public bool IsInternetAvailable => Reachability != NetworkReach.None;

    public NetworkReach Reachability => Device.Platform.Network;
}
