namespace Orvel.Sprites.Animations.Behaviours;

/// <summary>Ends on the last frame; in reverse as soon as the first one shows.</summary>
public sealed class OrvelSpriteAnimationBehaviourPlayOnce(OrvelAnimatedSprite sprite)
    : OrvelSpriteAnimationBehaviour(sprite, nameof(OrvelSpriteAnimationWrapMode.Once))
{
    protected override int GetNextFrame(int frameCount, out bool animCompleted)
    {
        var frame = Numbers.ToInt(ClipTime);
        animCompleted = frame >= (IsInReverse ? frameCount - 1 : frameCount);
        return Turn(Math.Min(frame, frameCount - 1), frameCount, IsInReverse);
    }
}
