using Orvel.Pausing;

namespace Orvel.Sprites.Animations;

/// <summary>Pauses the animated sprite of this object during the global pause. A clip that was already paused stays paused afterwards.</summary>
public sealed class OrvelAnimatedSpritePauseHandler : PausableBehaviour
{
    private OrvelAnimatedSprite? _sprite;
    private bool _isPaused;

    protected override void OnCreate() => _sprite = Get<OrvelAnimatedSprite>();

    protected override void OnPaused()
    {
        if (!_sprite.Exists() || !_sprite.IsPlaying) return;
        _sprite.Pause();
        _isPaused = true;
    }

    protected override void OnResumed()
    {
        if (!_isPaused) return;
        _isPaused = false;
        if (_sprite.Exists()) _sprite.Resume();
    }
}
