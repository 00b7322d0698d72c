namespace Orvel.UI.Animations;

/// <summary>What can be said about how an animation is played; each with a value of the kind that is named here.</summary>
public enum AnimationParameters
{
    /// <summary>bool: fades over in place of changing at once.</summary>
    Crossfade = 0,

    /// <summary>float: how long the fade takes, in seconds.</summary>
    CrossfadeDuration = 1,

    /// <summary>bool: waits until what plays now has ended.</summary>
    Queue = 2,

    /// <summary>float: 1 is as fast as authored.</summary>
    Speed = 3,

    /// <summary><see cref="Engine.WrapMode"/>: what follows the end.</summary>
    WrapMode = 4,

    /// <summary>bool: whether what waits is forgotten; it is unless this says otherwise.</summary>
    ClearQueue = 5,

    /// <summary>Action of string: called with the animation's name when it ends or is interrupted.</summary>
    ClipEndedCallback = 6,

    /// <summary>string: the animation that is reported as ended when this one starts.</summary>
    LastAnimationName = 7,
}
