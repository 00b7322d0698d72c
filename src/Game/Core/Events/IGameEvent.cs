namespace Orvel.Racing.Core;

/// <summary>A message that the <see cref="GameEventDispatcher"/> delivers.</summary>
public interface IGameEvent
{
    /// <summary>A label for whoever wants one.</summary>
    string Key { get; set; }

    /// <summary>Called after the delivery: lets go of what the event refers to.</summary>
    void CleanUp();
}
