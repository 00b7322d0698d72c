namespace Orvel.Engine;

/// <summary>Draws nothing; knows of each texture which colour filled it last and answers that when it is read.</summary>
internal sealed class SilentPicture : IPictureDevice
{
    public void DrawCamera(Camera camera, RenderTexture target, Rect area)
    {
        if (camera.Clear is CameraClear.Color) target.Fill = camera.Background;
    }

    public void Copy(Texture source, Rect part, RenderTexture target, Rect area, Material? material, int pass) => target.Fill = source switch
    {
        RenderTexture drawn => drawn.Fill,
        Texture2D picture => picture.GetPixel(picture.Width / 2, picture.Height / 2),
        _ => target.Fill,
    };

    public void DrawInPixels(RenderTexture target, Mesh mesh, Material material, int pass)
    {
    }

    public void ReadPixels(RenderTexture source, Span<byte> pixels)
    {
        var fill = source.Fill;
        var color = new Color(fill.R * fill.A, fill.G * fill.A, fill.B * fill.A, fill.A);
        for (var at = 0; at + 3 < pixels.Length; at += 4)
        {
            pixels[at] = (byte)(Numbers.Clamp01(color.R) * 255f + 0.5f);
            pixels[at + 1] = (byte)(Numbers.Clamp01(color.G) * 255f + 0.5f);
            pixels[at + 2] = (byte)(Numbers.Clamp01(color.B) * 255f + 0.5f);
            pixels[at + 3] = (byte)(Numbers.Clamp01(color.A) * 255f + 0.5f);
        }
    }

    public void Dispose()
    {
    }
}
