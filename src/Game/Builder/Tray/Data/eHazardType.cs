namespace Orvel.Racing.Builder;

/// <summary>What a piece or a ground does to cars; its badge in the tray says so.</summary>
public enum eHazardType
{
    NONE = 0,
    DANGEROUS = 1,
    LAUNCHER = 2,
    SLOW_DOWN = 3,
    SLIPPERY_TERRAIN = 4,
    DIFFICULT_TERRAIN = 5,
    SPEED_UP = 6,
    BLAST_RECHARGE = 7,
}
