namespace Orvel.Painting;

/// <summary>Reads textures back and finds the pixel that lies under a place in the world.</summary>
public static class DrawingHelper
{
    /// <summary>A readable copy of what was drawn; it belongs to the caller.</summary>
    public static Texture2D RenderTextureToTexture2D(RenderTexture renderTexture)
    {
        var copy = new Texture2D(renderTexture.Width, renderTexture.Height);
        copy.Read(renderTexture);
        return copy;
    }

    /// <summary>The texture itself when it is readable, a readable copy of a render texture, or null.</summary>
    public static Texture2D? TextureToTexture2D(Texture? texture) => texture switch
    {
        Texture2D readable => readable,
        RenderTexture drawn => RenderTextureToTexture2D(drawn),
        _ => null,
    };

    /// <summary>
    /// The pixel under a world position, for a flat surface of local size 1 about its origin. Positions beside it answer the pixel at its edge.
    /// </summary>
    public static (int X, int Y) WorldPositionToTexturePosition(Vector3 worldPosition, Camera? camera, out bool isInsideTexture,
        int textureWidth, int textureHeight, Vector2 textureScale, Renderer? renderer)
    {
        isInsideTexture = true;
        if (!camera.Exists() || !renderer.Exists()) return (0, 0);
        var point = worldPosition.WithZ(renderer.Bounds.Center.Z);
        isInsideTexture = renderer.Bounds.Contains(point);
        var local = renderer.Transform.InverseTransformPoint(point);
        return (ToPixel(local.X, textureScale.X, textureWidth), ToPixel(local.Y, textureScale.Y, textureHeight));
    }

    /// <summary>Into how many steps, of at least one unit, a segment is cut; one for a point.</summary>
    internal static int CountSteps(Vector2 start, Vector2 end, float step) =>
        Math.Max(1, Numbers.ToInt(MathF.Ceiling(Vector2.Distance(start, end) / MathF.Max(1f, step))));

    /// <summary>The far edge of a surface lies one pixel beyond its texture; a texture that is tiled begins again.</summary>
    internal static Color PixelAt(Texture2D texture, Vector2 position) =>
        texture.GetPixel(Within(position.X, texture.Width, texture.Wrap), Within(position.Y, texture.Height, texture.Wrap));

    private static int Within(float pixel, int size, TextureWrap wrap) =>
        Math.Clamp(Numbers.ToInt(wrap == TextureWrap.Clamp ? pixel : Numbers.Repeat(pixel, size)), 0, size - 1);

    private static int ToPixel(float local, float scale, int size) => Numbers.ToInt(MathF.Floor(scale * Numbers.Clamp01(local + 0.5f) * size));
}
