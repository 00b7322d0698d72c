using System.Net;
using System.Net.Sockets;
using System.Threading.Tasks;

namespace Orvel.Engine;

/// <summary>Finds the addresses of a host in the background; completes on the main thread.</summary>
public sealed class HostLookup : AsyncOperation
{
    public HostLookup(string host)
    {
        var mainThread = GameEngine.Current.MainThread;
        _ = Task.Run(async () =>
        {
            try
            {
                var addresses = await Dns.GetHostAddressesAsync(host);
                mainThread.Post(() => End(addresses, ""));
            }
            catch (Exception failure) when (failure is SocketException or ArgumentException)
            {
                mainThread.Post(() => End([], failure.Message));
            }
        });
    }

    /// <summary>Empty until the answer is there, and after a failure.</summary>
    public IPAddress[] Addresses { get; private set; } = [];

    public string Error { get; private set; } = "";

    private void End(IPAddress[] addresses, string error)
    {
        Addresses = addresses;
        Error = error;
        Complete();
    }
}
