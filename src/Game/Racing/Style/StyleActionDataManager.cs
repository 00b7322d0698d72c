using System.Linq;
using Kind = Orvel.Racing.Races.StyleActionData.eStyleActionType;
using static Orvel.Racing.Races.StyleActionData.eStyleActionID;

namespace Orvel.Racing.Races;

/// <summary>The table of stunts.</summary>
public static class StyleActionDataManager
{
    public static readonly StyleActionData DEBUG_UNIQUE_DATA = new(DEBUG, Kind.DEBUG_ALWAYS_UNIQUE, 1, "DEBUG ACTION!!!");
    public static readonly StyleActionData GET_AIR_DATA = new(GET_AIR, Kind.AIR_TRICK, 1, "Airborne!");
    public static readonly StyleActionData JUMP_ONE_TO_FOUR_TILES_DATA = new(JUMP_ONE_TO_FOUR_TILES, Kind.JUMP_LANDING, 1, "Nice Landing!");
    public static readonly StyleActionData JUMP_FIVE_TO_SEVEN_TILES_DATA = new(JUMP_FIVE_TO_SEVEN_TILES, Kind.JUMP_LANDING, 2, "Precise Landing!");
    public static readonly StyleActionData JUMP_EIGHT_PLUS_TILES_DATA = new(JUMP_EIGHT_PLUS_TILES, Kind.JUMP_LANDING, 3, "Perfect Landing!");
    public static readonly StyleActionData DRIFT_AROUND_CORNER_DATA = new(DRIFT_AROUND_CORNER, Kind.DRIFTING, 1, "Drift!");
    public static readonly StyleActionData GRINDING_ON_RAIL_DATA = new(GRINDING_ON_RAIL, Kind.GRINDING, 1, "Grind!");
    public static readonly StyleActionData USE_BLAST_DATA = new(USE_BLAST, Kind.BLAST, 1, "Blast Off!");
    public static readonly StyleActionData USE_BLAST_AIR_DATA = new(USE_BLAST_AIR, Kind.BLAST, 1, "Blast Jump!");
    public static readonly StyleActionData DESTROY_BARRIER_DATA = new(DESTROY_BARRIER, Kind.BARRIER, 1, "Destroyer!");
    public static readonly StyleActionData DESTROY_BARRIER_COUNTER_EFFECT_DATA = new(DESTROY_BARRIER_COUNTER_EFFECTS, Kind.BARRIER, 2, "Protected!");
    public static readonly StyleActionData COUNTER_TERRAIN_EFFECTS_DATA = new(COUNTER_TERRAIN_EFFECTS, Kind.TERRAIN, 2, "Good Grip!");
    public static readonly StyleActionData BOUNCE_OFF_DATA = new(BOUNCE_OFF, Kind.BOUNCE, 1, "Bouncy!");
    public static readonly StyleActionData BOUNCE_GROUND_LANDING_DATA = new(BOUNCE_GROUND_LANDING, Kind.BOUNCE_LANDING, 1, "Safe Landing!");
    public static readonly StyleActionData BOUNCE_COLLISION_LANDING_DATA = new(BOUNCE_COLLISION_LANDING, Kind.BOUNCE_LANDING, 3, "Bounce Master!");

    public static readonly IReadOnlyDictionary<StyleActionData.eStyleActionID, StyleActionData> STYLE_ACTION_DATA_ID_MAP = new[]
    {
        DEBUG_UNIQUE_DATA, GET_AIR_DATA, JUMP_ONE_TO_FOUR_TILES_DATA, JUMP_FIVE_TO_SEVEN_TILES_DATA, JUMP_EIGHT_PLUS_TILES_DATA,
        DRIFT_AROUND_CORNER_DATA, GRINDING_ON_RAIL_DATA, USE_BLAST_DATA,
        USE_BLAST_AIR_DATA, DESTROY_BARRIER_DATA, DESTROY_BARRIER_COUNTER_EFFECT_DATA,
        COUNTER_TERRAIN_EFFECTS_DATA, BOUNCE_OFF_DATA, BOUNCE_GROUND_LANDING_DATA, BOUNCE_COLLISION_LANDING_DATA,
    }.ToDictionary(static action => action.StyleActionID);

    public static StyleActionData? GetStyleActionData(StyleActionData.eStyleActionID id)
    {
        if (STYLE_ACTION_DATA_ID_MAP.TryGetValue(id, out var data)) return data;
        Log.Error($"[Style Action Data Manager] Style action {id} is requested, but cannot find its corresponding data.");
        return null;
    }
}
