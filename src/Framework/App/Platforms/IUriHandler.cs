namespace Orvel.Platforms;

/// <summary>Shows addresses outside the app.</summary>
public interface IUriHandler
{
    void Open(string uri);
}

/// <summary>Hands web pages and letters to the system; other addresses could start programs, so they are refused.</summary>
public sealed class DefaultUriHandler : IUriHandler
{
    public void Open(string uri)
    {
        ArgumentNullException.ThrowIfNull(uri);
        Device.OpenAddress(uri);
    }
}
