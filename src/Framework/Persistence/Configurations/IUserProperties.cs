namespace Orvel.Configurations;

/// <summary>Takes named texts that describe the player's app.</summary>
public interface IUserProperties
{
    string this[string key] { set; }
}
