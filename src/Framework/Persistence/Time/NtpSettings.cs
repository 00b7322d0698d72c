using Orvel.Attributes;
using Orvel.Patterns.Singleton;

namespace Orvel.Ntp;

/// <summary>Which time server the program asks.</summary>
[ResourcePath("Ntp/NtpSettings")]
public sealed partial class NtpSettings : ScriptableSingleton<NtpSettings>
{
    /// <summary>The name of a server, or of a public pool of them; empty for none, and the computer's clock holds.</summary>
    [Copied] public string HostName = "";

    [Copied] public int Port = 123;
}
