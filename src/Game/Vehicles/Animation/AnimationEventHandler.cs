namespace Orvel.Racing.Vehicles;

/// <summary>Hands the events of clips on to whoever listens.</summary>
public sealed partial class AnimationEventHandler : Component
{
    private Action<ClipEvent>? _triggered;

    public event Action<ClipEvent> OnAnimationEvenTriggered
    {
        add => _triggered = _triggered - value + value;
        remove => _triggered -= value;
    }

    public void AnimationEventTriggered(ClipEvent animationEvent) => _triggered?.Invoke(animationEvent);

    public void CleanUp() => _triggered = null;
}
