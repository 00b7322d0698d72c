namespace Orvel.Saving;

/// <summary>Keeps copies of some of the player's values with the maker, so that they come back on a new device.</summary>
public interface ICloudSaving
{
    /// <summary>Raised when the copies have been read and their values saved here.</summary>
    event Action? ReadComplete;

    /// <summary>Hears of a value that was just saved.</summary>
    void Save(string key, int value, bool isEncrypted);

    /// <inheritdoc cref="Save(string, int, bool)"/>
    void Save(string key, float value, bool isEncrypted);

    /// <inheritdoc cref="Save(string, int, bool)"/>
    void Save(string key, string value, bool isEncrypted);

    /// <summary>Checks the player's account now, and tells whether it is valid.</summary>
    void ValidateUser(Action<bool> onComplete);
}
