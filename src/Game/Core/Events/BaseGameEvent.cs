namespace Orvel.Racing.Core;

/// <summary>Base of the game's events, and an event itself where nothing more is to be told.</summary>
public class BaseGameEvent : IGameEvent
{
    public virtual string Key { get; set; } = "";

    public virtual void CleanUp() => Key = "";
}
