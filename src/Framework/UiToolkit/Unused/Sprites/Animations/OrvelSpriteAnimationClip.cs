namespace Orvel.Sprites.Animations;

/// <summary>How a clip goes on after its last frame.</summary>
public enum OrvelSpriteAnimationWrapMode
{
    Loop = 0,
    Once = 1,

    /// <summary>Back and forth, endlessly.</summary>
    PingPong = 2,

    /// <summary>There and back once.</summary>
    PingPongOnce = 3,

    /// <summary>Only the first frame.</summary>
    Single = 4,
}

/// <summary>Pictures that are shown one after another.</summary>
[Record]
public sealed partial class OrvelSpriteAnimationClip
{
    public const float DefaultFPS = 24f;

    public string ClipName = "";

    public List<OrvelSpriteAnimationFrame> ClipFrames = [];

    /// <summary>Frames a second.</summary>
    public float FPS = DefaultFPS;

    public OrvelSpriteAnimationWrapMode CurrentWrapMode;

    /// <summary>In seconds.</summary>
    public float ClipLength => ClipFrames.Count / FPS;
}
