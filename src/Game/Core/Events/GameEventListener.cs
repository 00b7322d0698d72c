namespace Orvel.Racing.Core;

/// <summary>The handlers of one type of event.</summary>
public abstract class GameEventListener
{
    public abstract Type EventType { get; }
}

public sealed partial class GameEventListener<T> : GameEventListener where T : IGameEvent
{
    [UniqueListeners] public partial event Action<T>? EventTriggered;

    public override Type EventType => typeof(T);

    public void TriggerEvent(T gameEvent) => m_EventTriggered?.Invoke(gameEvent);
}
