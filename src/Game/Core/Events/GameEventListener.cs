namespace Orvel.Racing.Core;

/// <summary>The handlers of one type of event.</summary>
public abstract class GameEventListener
{
    public abstract Type EventType { get; }
}

public sealed class GameEventListener<T> : GameEventListener where T : IGameEvent
{
    private Action<T>? m_EventTriggered;

    public event Action<T>? EventTriggered
    {
        add => m_EventTriggered = m_EventTriggered - value + value;
        remove => m_EventTriggered -= value;
    }

    public override Type EventType => typeof(T);

    public void TriggerEvent(T gameEvent) => m_EventTriggered?.Invoke(gameEvent);
}
