namespace Orvel.Sprites.Animations.Behaviours;

/// <summary>Shows the first frame and ends.</summary>
public sealed class OrvelSpriteAnimationBehaviourSingleFrame(OrvelAnimatedSprite sprite)
    : OrvelSpriteAnimationBehaviour(sprite, nameof(OrvelSpriteAnimationWrapMode.Single))
{
    protected override int GetNextFrame(int frameCount, out bool animCompleted)
    {
        animCompleted = true;
        return 0;
    }
}
