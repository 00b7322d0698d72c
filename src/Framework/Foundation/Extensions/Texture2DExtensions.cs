namespace Orvel.Extensions;

public static class Texture2DExtensions
{
    /// <summary>A sprite of the whole texture, a pixel a unit, with its place in the middle.</summary>
    public static Sprite ToSprite(this Texture2D self)
    {
        ArgumentNullException.ThrowIfNull(self);
        return Sprite.Of(self);
    }
}
