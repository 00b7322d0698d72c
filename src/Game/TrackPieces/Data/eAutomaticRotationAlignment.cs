namespace Orvel.Racing.TrackPieces;

/// <summary>Which end of a dragged piece the builder turns towards the track.</summary>
public enum eAutomaticRotationAlignment
{
    NONE = 0,
    START = 1,
    END = 2,
}
