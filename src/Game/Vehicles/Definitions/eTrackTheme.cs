namespace Orvel.Racing.Vehicles;

/// <summary>The world that a car or a track belongs to.</summary>
public enum eTrackTheme
{
    BUILDER_MODE = -1,
    NONE = 0,
    DARUDI_DERE = 1,
    VAZER_ADA = 2,
    VODIRA_DAZED = 3,
    RARO_VIZADO = 4,
    STREAM = 5,
}
