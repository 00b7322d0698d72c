namespace Orvel.Authentication.Legacy;

/// <summary>What tells by itself whether it belongs to the maker.</summary>
public interface IDevice
{
    /// <summary>Only some kinds can be told.</summary>
    bool IsInternal { get; set; }

    /// <summary>Being in the maker's network counts as well.</summary>
    bool UseNetworkValidation { get; }

    string Name { get; }

    void Log(string message);
}
