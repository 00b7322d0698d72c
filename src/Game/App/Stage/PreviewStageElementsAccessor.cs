namespace Orvel.Racing.Core;

/// <summary>The accessor of a little stage that shows one item in a popup. It has no modes, and few of the elements.</summary>
public sealed class PreviewStageElementsAccessor : StageElementsAccessor
{
    private ParticleProvider? m_ParticleProvider;

    public LODSetting LODSetting { get; set; } = null!;

    public override LODSetting GetLODSetting() => LODSetting;

    protected override ParticleProvider? GetParticleProvider() => m_ParticleProvider;

    protected override void SetParticleProvider(ParticleProvider? provider) => m_ParticleProvider = provider;

    protected override GameStateManager.eGameState GetCurrentGameState() => GameStateManager.eGameState.PREVIEW_MODE;

    protected override TweenClock GetSequenceUpdateType() => default;
}
