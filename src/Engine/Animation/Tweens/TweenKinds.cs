namespace Orvel.Engine;

/// <summary>What happens at the end of a round when more follow.</summary>
public enum LoopKind
{
    /// <summary>Jumps back to the start values.</summary>
    Restart = 0,

    /// <summary>Goes back the way it came.</summary>
    BackAndForth = 1,

    /// <summary>Goes on from where it is, by the same way again.</summary>
    AddUp = 2,
}

/// <summary>What moves a tween on; the numbers are those that authored data carries.</summary>
public enum TweenClock
{
    /// <summary>Every frame.</summary>
    Frame = 0,

    /// <summary>Only <see cref="TweenRunner.Step"/>: the game's stage calls it, so these stand still with the stage.</summary>
    Manual = 3,
}

/// <summary>Which way a turn takes.</summary>
public enum TurnWay
{
    Shortest = 0,

    /// <summary>All the degrees that were asked for, also beyond a full turn.</summary>
    Full = 1,
}

/// <summary>One of the three directions of a transform.</summary>
public enum Axis
{
    X,
    Y,
    Z,
}
