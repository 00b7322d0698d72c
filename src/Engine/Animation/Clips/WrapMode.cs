namespace Orvel.Engine;

/// <summary>What follows the end of a clip.</summary>
public enum WrapMode
{
    /// <summary>What the clip says, or once.</summary>
    Default = 0,

    /// <summary>Stops at the end.</summary>
    Once = 1,

    /// <summary>Begins anew.</summary>
    Loop = 2,

    /// <summary>Goes back and forth.</summary>
    PingPong = 4,

    /// <summary>Holds the end and still counts as playing.</summary>
    ClampForever = 8,
}
