namespace Orvel.Analytics;

/// <summary>Hears of every event that is reported.</summary>
public interface IEventHandler
{
    void OnEventLogged(string name, Dictionary<string, string?>? parameters, bool isWhitelisted);
}
