namespace Orvel.Engine;

/// <summary>Decides in place of the system whether a request may talk to a server. Asked on a worker thread, before anything is sent.</summary>
public abstract class CertificateCheck
{
    /// <summary>Looks at the server's certificate in its encoded form.</summary>
    /// <param name="certificateData">The certificate as the server sent it.</param>
    /// <param name="isTrusted">Whether it passes the system's standard checks: trusted root, dates, the name of the host.</param>
    public abstract bool Accepts(byte[] certificateData, bool isTrusted);
}
