using System.Security.Cryptography.X509Certificates;

namespace Orvel.Authentication.Legacy;

/// <summary>Looks for a file that only the maker's own network has.</summary>
public sealed class NetworkFileRequest
{
    /// <summary>Raised with whether the file is there.</summary>
    public event Action<bool>? RequestComplete;

    /// <summary>Asks only over a local network; mobile ones are never the maker's.</summary>
    public void Send()
    {
        var settings = AuthenticationSettings.Current;
        if (settings.InternalNetworkHost.Length == 0 || GameEngine.Current.Device.Platform.Network != NetworkReach.Local)
        {
            RequestComplete?.Invoke(false);
            return;
        }

        var request = WebRequest.Get($"https://{settings.InternalNetworkHost}/internaldevice.json");
        request.CertificateCheck = new CertificateHandler(settings.InternalNetworkKey);
        request.Completed += _ => RequestComplete?.Invoke(request.Status == 200);
        request.Send();
    }
}

/// <summary>Trusts the one server whose key is known.</summary>
public sealed class CertificateHandler(string publicKey) : CertificateCheck
{
    public override bool Accepts(byte[] certificateData, bool isTrusted) => ValidateCertificate(certificateData);

    public bool ValidateCertificate(byte[] certificateData)
    {
        ArgumentNullException.ThrowIfNull(certificateData);
        using var certificate = X509CertificateLoader.LoadCertificate(certificateData);
        return certificate.GetPublicKeyString() is { Length: > 0 } key && key == publicKey;
    }
}
