using System.Threading;
using Orvel.Ntp;

namespace Orvel.Framework.Tests.Persistence.Time;

/// <summary>Base of tests that ask a time server on this computer.</summary>
public abstract class TimeTest : EngineTest
{
    /// <summary>So many seconds of the engine's clock that no answer comes too late, however busy the computer is.</summary>
    protected const float NoTimeout = 1e6f;

    protected static void Name(int port, string host = "127.0.0.1") =>
        Resources.Register("Ntp/NtpSettings", () => new NtpSettings { HostName = host, Port = port });

    /// <summary>Runs frames with pauses for the network.</summary>
    protected void RunUntil(Func<bool> condition)
    {
        for (var i = 0; i < 60_000 && !condition(); i++)
        {
            Frames(1);
            Thread.Sleep(1);
        }

        Assert.True(condition());
    }
}
