namespace Orvel.Authentication;

/// <summary>Knows whether this device belongs to the maker's testers.</summary>
public interface IAuthenticationService
{
    /// <summary>Raised after the answer may have changed.</summary>
    event Action<IAuthenticationService>? Updated;

    bool IsAuthenticated { get; }

    /// <summary>Looks again.</summary>
    void Refresh();
}
