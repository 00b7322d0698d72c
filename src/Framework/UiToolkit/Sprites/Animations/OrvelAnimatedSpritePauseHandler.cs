using Orvel.Pausing;

namespace Orvel.Sprites.Animations;

/// <summary>Holds the animated sprite of this object in the global pause. A clip that code had paused before stays paused.</summary>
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
