namespace Orvel.Analytics;

/// <summary>Hears at start of every event name that was recorded in earlier runs.</summary>
public interface ISavedEventHandler
{
    void OnEventLoaded(string name, Dictionary<string, string?>? parameters, bool isWhitelisted);
}
