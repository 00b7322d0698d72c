namespace Orvel.Racing.TrackPieces;

/// <summary>The theme of a piece, which chooses the props beside it.</summary>
public enum eTrackMeshType
{
    STUNT_SHOW = 0,
    VAZER_ADAS = 1,
    PLACE_HOLDER_2 = 2,
    PLACE_HOLDER_3 = 3,
    RARO_VIZADO = 4,
}
