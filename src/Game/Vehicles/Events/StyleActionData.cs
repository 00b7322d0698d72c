namespace Orvel.Racing.Races;

/// <summary>A stunt that earns style points.</summary>
public sealed record StyleActionData(
    StyleActionData.eStyleActionID StyleActionID, StyleActionData.eStyleActionType StyleActionType, int StylePoint, string Title)
{
    public enum eStyleActionID
    {
        NONE = 0,
        DEBUG = 1,
        GET_AIR = 2,
        JUMP_ONE_TO_FOUR_TILES = 3,
        JUMP_FIVE_TO_SEVEN_TILES = 4,
        JUMP_EIGHT_PLUS_TILES = 5,
        DRIFT_AROUND_CORNER = 6,
        GRINDING_ON_RAIL = 7,
        USE_BLAST = 8,
        USE_BLAST_AIR = 9,
        DESTROY_BARRIER = 10,
        DESTROY_BARRIER_COUNTER_EFFECTS = 11,
        COUNTER_TERRAIN_EFFECTS = 12,
        BOUNCE_OFF = 13,
        BOUNCE_GROUND_LANDING = 14,
        BOUNCE_COLLISION_LANDING = 15,
    }

    /// <summary>A combo counts different kinds, not different actions.</summary>
    public enum eStyleActionType
    {
        NONE = 0,
        DEBUG_ALWAYS_UNIQUE = 1,
        AIR_TRICK = 2,
        JUMP_LANDING = 3,
        DRIFTING = 4,
        GRINDING = 5,
        BLAST = 6,
        OVERTAKE = 7,
        BARRIER = 8,
        TERRAIN = 9,
        BOUNCE = 10,
        BOUNCE_LANDING = 11,
    }
}
