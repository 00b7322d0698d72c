using Orvel.Engine.UI;

namespace Orvel.Videos.Output.Video;

/// <summary>Shows a video on a sprite of 1 x 1, fitted into the rectangle of the sprite's object. Nothing is seen before the first frame.</summary>
public sealed class SpriteRendererVideoTarget : RendererVideoTarget
{
    private RectTransform? _rectTransform;

    public override Vector2 GetTargetSize() =>
        _rectTransform.Exists() ? new Vector2(_rectTransform.Rect.Width, _rectTransform.Rect.Height) : Vector2.Zero;

    public override void SetScaledSize(Vector2 size) => _rectTransform.IfExists()?.Transform.LocalScale = new Vector3(size, 1f);

    protected override void OnCreate()
    {
        if (!Renderer.Exists()) return;
        _rectTransform = Renderer.Get<RectTransform>();
        SetScaledSize(Vector2.Zero);
        if (Renderer is SpriteRenderer spriteRenderer) spriteRenderer.Sprite = CreateSprite();
    }

    private static Sprite CreateSprite() => Sprite.Of(Texture2D.Filled(Color.White));
}
