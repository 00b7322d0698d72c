namespace Orvel.Sprites.Animations.Behaviours;

/// <summary>Begins again after the last frame.</summary>
public sealed class OrvelSpriteAnimationBehaviourPlayLoop(OrvelAnimatedSprite sprite)
    : OrvelSpriteAnimationBehaviour(sprite, nameof(OrvelSpriteAnimationWrapMode.Loop))
{
    protected override int GetNextFrame(int frameCount, out bool animCompleted)
    {
        animCompleted = false;
        return Turn(Numbers.ToInt(ClipTime) % frameCount, frameCount, IsInReverse);
    }
}
