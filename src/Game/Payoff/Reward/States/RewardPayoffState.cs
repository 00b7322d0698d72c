namespace Orvel.Racing.Payoff;

/// <summary>A state of the <see cref="RewardPayoffSequence"/>.</summary>
public partial class RewardPayoffState : MachineState
{
    protected const string BLOOM_PROPERTY = "_BloomIntensity";

    [Copied] public eRewardPayoffState m_PayoffStateId = eRewardPayoffState.NONE;

    protected RewardPayoffSequence PayoffSequence => (RewardPayoffSequence)m_MachineContext!;

    protected Transform Item => PayoffSequence.m_RewardItemAnchor;

    public override void Initialize(MachineContext context)
    {
        base.Initialize(context);
        m_StateID = m_PayoffStateId.Value;
    }

    /// <summary>White lets the toy glow, black shows it as it is.</summary>
    protected Tween GlowTo(Color glow, float seconds) => PayoffSequence.RewardItemRenderer.SharedMaterial!.ColorTo(glow, seconds, BLOOM_PROPERTY);
}
