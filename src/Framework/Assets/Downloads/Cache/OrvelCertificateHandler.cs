namespace Orvel.Downloads;

/// <summary>Accepts what the system accepts: a trusted root, valid dates, the right host.</summary>
public sealed class OrvelCertificateHandler : CertificateCheck
{
    public override bool Accepts(byte[] certificateData, bool isTrusted) => isTrusted;
}
