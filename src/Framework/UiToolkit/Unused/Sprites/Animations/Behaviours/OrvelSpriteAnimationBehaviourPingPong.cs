namespace Orvel.Sprites.Animations.Behaviours;

/// <summary>Turns round at both ends; the frames there show once a turn.</summary>
public sealed class OrvelSpriteAnimationBehaviourPingPong(OrvelAnimatedSprite sprite, bool looping)
    : OrvelSpriteAnimationBehaviour(sprite, (looping ? OrvelSpriteAnimationWrapMode.PingPong : OrvelSpriteAnimationWrapMode.PingPongOnce).ToString())
{
    private bool _isGoingForward = true;
    private bool _hasChangedDirection;

    public override void Play(int frame, bool playInReverse)
    {
        base.Play(frame, playInReverse);
        _isGoingForward = !playInReverse;
        _hasChangedDirection = false;
    }

    protected override int GetNextFrame(int frameCount, out bool animCompleted)
    {
        animCompleted = false;
        if (ClipTime >= frameCount)
        {
            _isGoingForward = !_isGoingForward;
            animCompleted = !looping && _hasChangedDirection;
            if (!animCompleted) ClipTime = ClipTime - frameCount + 1f;
            _hasChangedDirection = true;
        }

        return Turn(Numbers.ToInt(ClipTime) % frameCount, frameCount, !_isGoingForward);
    }
}
