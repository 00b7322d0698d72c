using Orvel.Audio;

namespace Orvel.Racing.Payoff;

/// <summary>What the celebration's film calls.</summary>
public sealed class VehicleMovementAnimationEvent : Component
{
    private Action? m_OnSwitchToCardCalled, m_OnAnimationCompleteCalled;

    public event Action OnSwitchToCardCalled
    {
        add => m_OnSwitchToCardCalled = m_OnSwitchToCardCalled - value + value;
        remove => m_OnSwitchToCardCalled -= value;
    }

    public event Action OnAnimationCompleteCalled
    {
        add => m_OnAnimationCompleteCalled = m_OnAnimationCompleteCalled - value + value;
        remove => m_OnAnimationCompleteCalled -= value;
    }

    public void DoSwitchToCard() => m_OnSwitchToCardCalled?.Invoke();

    public void OnAnimationComplete() => m_OnAnimationCompleteCalled?.Invoke();

    public void PlayAudioRiseUp() => Play("OVX_FullPayoff_RiseUp");

    public void PlayAudioTrophyIn() => Play("OVX_FullPayoff_TrophyIn");

    public void PlayAudioCrowdCheer() => Play("OVX_FullPayoff_CrowdCheer");

    public void PlayAudioBiggerCheer() => Play("OVX_FullPayoff_BiggerCheer");

    public void PlayAudioFireworks() => Play("OVX_FullPayoff_Fireworks");

    public void PlayAudioTextLineOne() => Play("OVX_FullPayoff_TextLine1");

    public void PlayAudioTextLineTwo() => Play("OVX_FullPayoff_TextLine2");

    public void PlayAudioTextOut() => Play("OVX_FullPayoff_TextOut");

    public void PlayAudioTrophySlam() => Play("OVX_FullPayoff_TrophySlam");

    public void PlayAudioMaxStatsIn() => Play("OVX_FullPayoff_MaxStatsIn");

    private static void Play(string sound) => AudioManager.Instance?.PlaySFX(sound);
}
