namespace Orvel.Sprites;

/// <summary>A sprite whose picture, alpha and visibility an animation clip drives with plain numbers.</summary>
public sealed partial class OrvelAnimationCurveSprite : OrvelSprite
{
    /// <summary>The renderer is on from this value of <see cref="_isRendererEnabled"/> on.</summary>
    [Copied] public float EnabledThreshold = 0.5f;

    /// <summary>Lets <see cref="_animationSpriteId"/> choose the sprite.</summary>
    [Copied] public bool IsAnimatingSpriteId;

    /// <summary>Lets <see cref="_animationAlpha"/> fade the sprite.</summary>
    [Copied] public bool IsAnimatingAlpha;

    /// <summary>Lets <see cref="_isRendererEnabled"/> show and hide the sprite.</summary>
    [Copied] public bool IsAnimatingRenderer;

    /// <summary>The sprite's id, for clips; the nearest whole number counts.</summary>
    [Copied] public float _animationSpriteId;

    /// <summary>0 to 1, for clips.</summary>
    [Copied] public float _animationAlpha = 1f;

    /// <summary>0 to 1, for clips.</summary>
    [Copied] public float _isRendererEnabled = 1f;

    /// <summary>Shows a sprite at once; what follows the point is cut off.</summary>
    public float AnimationSpriteId
    {
        get => _animationSpriteId;
        set
        {
            _animationSpriteId = value;
            SpriteId = Numbers.ToInt(value);
        }
    }

    public float IsRendererEnabled
    {
        get => MeshRenderer.Enabled ? 1f : 0f;
        set
        {
            _isRendererEnabled = value;
            MeshRenderer.Enabled = EnabledThreshold <= value;
        }
    }

    protected override void OnLateFrame()
    {
        if (IsAnimatingSpriteId) SpriteId = Numbers.RoundToInt(_animationSpriteId);
        if (IsAnimatingAlpha && Alpha != _animationAlpha) Alpha = _animationAlpha;
        if (IsAnimatingRenderer) IsRendererEnabled = _isRendererEnabled;
    }
}
