namespace Orvel.Racing.Vehicles;

/// <summary>Hands the events of clips on to whoever listens.</summary>
public sealed partial class AnimationEventHandler : Component
{
    [UniqueListeners] public partial event Action<ClipEvent> OnAnimationEvenTriggered;

    public void AnimationEventTriggered(ClipEvent animationEvent) => m_OnAnimationEvenTriggered?.Invoke(animationEvent);

    public void CleanUp() => m_OnAnimationEvenTriggered = null;
}
