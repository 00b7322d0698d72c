using Orvel.Initialization;

namespace Orvel.Authentication;

/// <summary>By what the maker's own devices are known. Empty entries recognise nothing.</summary>
public sealed partial class AuthenticationSettings : ModuleSettings
{
    /// <summary>The unique name of the app that only the maker's devices have.</summary>
    [Copied] public string InternalAppPackageId = "";

    /// <summary>A host that only the maker's own network has.</summary>
    [Copied] public string InternalNetworkHost = "";

    /// <summary>The public key of that host's certificate, in hexadecimal capitals.</summary>
    [Copied] public string InternalNetworkKey = "";

    /// <summary>What the maker signs for a device.</summary>
    [Copied] public string SignedPayload = "";

    /// <summary>The public key for such signatures, as an "RSAKeyValue" element.</summary>
    [Copied] public string SignatureKey = "";

    internal static AuthenticationSettings Current => FrameworkSettings.Instance?.Get<AuthenticationSettings>() ?? new AuthenticationSettings();
}
