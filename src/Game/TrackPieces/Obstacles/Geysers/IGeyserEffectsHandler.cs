namespace Orvel.Racing.TrackPieces;

/// <summary>Shows the phases of a geyser.</summary>
public interface IGeyserEffectsHandler
{
    void Initialize(StageElementsAccessor stageElementsAccessor);

    void DoPrewarmEffects();

    void DoActiveEffects();

    void DoInactiveEffects();

    void CleanUp();
}
