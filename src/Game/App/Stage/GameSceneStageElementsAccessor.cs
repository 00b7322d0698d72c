namespace Orvel.Racing.Core;

/// <summary>The accessor of the stage on which the player builds and races.</summary>
public sealed class GameSceneStageElementsAccessor : StageElementsAccessor
{
    public override LODSetting GetLODSetting() => GameStateManager.GetLODSetting();

    protected override ParticleProvider? GetParticleProvider() => VFXHandler.IfExists()?.m_ParticleProvider;

    protected override GameStateManager.eGameState GetCurrentGameState() =>
        GameStateManager is { } modes ? modes.CurrentGameState : GameStateManager.eGameState.NONE;

    protected override TweenClock GetSequenceUpdateType() => TweenClock.Manual;
}
