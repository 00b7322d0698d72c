namespace Orvel.Racing.TrackPieces;

/// <summary>How far a piece throws vehicles from its free end.</summary>
[Record]
public sealed partial class TrackJumpData
{
    /// <summary>The narrowest gap, in tiles.</summary>
    public int m_MinJump;

    /// <summary>The widest gap, in tiles.</summary>
    public int m_MaxJump;

    /// <summary>Every vehicle somersaults.</summary>
    public bool m_ForceFlipOnJump;

    public bool IsJump => m_MinJump >= 1 || m_MaxJump > 0;
}
