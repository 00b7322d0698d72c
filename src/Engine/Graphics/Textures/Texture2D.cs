namespace Orvel.Engine;

/// <summary>A picture whose pixels code can read and write: premultiplied RGBA, rows from the bottom.</summary>
public sealed class Texture2D : Texture
{
    private byte[]? _pixels;
    private Action<Span<byte>>? _paint;

    public Texture2D(int width, int height)
    {
        if (width < 1 || height < 1) throw new ArgumentOutOfRangeException(nameof(width), $"A texture of {width} x {height} pixels can't be.");
        Width = width;
        Height = height;
        _pixels = new byte[width * height * 4];
    }

    /// <summary>One white pixel.</summary>
    public static Texture2D White => s_white.Value;

    /// <summary>The four channels are values of their own, kept as they are written, whatever alpha says.</summary>
    public bool IsData { get; init; }

    public byte[] Pixels
    {
        get
        {
            if (_pixels is null) _paint!(_pixels = new byte[Width * Height * 4]);
            return _pixels;
        }
    }

    /// <summary>Paints the picture into cleared memory, as long as nobody has asked for its pixels: the device then has the only copy.</summary>
    internal Action<Span<byte>>? Painter => _pixels is null ? _paint : null;

    private static readonly PerEngine<Texture2D> s_white = new(() => Filled(Color.White));

    public static Texture2D Filled(Color color, int width = 1, int height = 1)
    {
        var texture = new Texture2D(width, height);
        for (var y = 0; y < height; y++)
            for (var x = 0; x < width; x++) texture.SetPixel(x, y, color);
        return texture;
    }

    /// <summary>A new texture from the bytes of a PNG or JPEG file; null when they are none.</summary>
    public static Texture2D? Decode(ReadOnlySpan<byte> file)
    {
        var texture = new Texture2D(1, 1);
        return texture.Read(file) ? texture : null;
    }

    /// <summary>Takes size and pixels from the bytes of a whole PNG or JPEG file; false, with nothing changed, when they are none.</summary>
    /// <param name="largestSide">In pixels; a larger picture counts as none. A small file can unfold to a gigabyte.</param>
    public bool Read(ReadOnlySpan<byte> file, int largestSide = ImageFiles.LargestSide)
    {
        if (!ImageFiles.TryDecode(file, largestSide, out var width, out var height, out var pixels)) return false;
        Reset(width, height, pixels);
        return true;
    }

    /// <summary>Takes size and pixels from a render texture as it stands.</summary>
    public void Read(RenderTexture source)
    {
        if (source.Width != Width || source.Height != Height) Reset(source.Width, source.Height, new byte[source.Width * source.Height * 4]);
        Doors.Graphics.ReadPixels(source, Pixels);
        Version++;
    }

    public byte[] ToPng() => ImageFiles.EncodePng(Width, Height, Pixels);

    /// <summary>The picture in another size, smoothly scaled, as a new texture.</summary>
    public Texture2D Resized(int width, int height)
    {
        var texture = new Texture2D(width, height);
        ImageFiles.Scale(Width, Height, Pixels, width, height, texture.Pixels);
        return texture;
    }

    /// <summary>Tells that <see cref="Pixels"/> changed.</summary>
    public void Apply() => Version++;

    /// <summary>Gives the texture a new size and new pixels.</summary>
    public void Reset(int width, int height, byte[] pixels)
    {
        if (pixels.Length != width * height * 4)
            throw new ArgumentException($"A picture of {width} x {height} needs {width * height * 4} bytes, not {pixels.Length}.", nameof(pixels));
        Width = width;
        Height = height;
        _pixels = pixels;
        Version++;
    }

    /// <summary>
    /// Gives the texture a new size and has its pixels painted when they are first needed; under a host without pictures that is never.
    /// </summary>
    internal void PaintLater(int width, int height, Action<Span<byte>> paint)
    {
        Width = width;
        Height = height;
        _pixels = null;
        _paint = paint;
        Version++;
    }

    /// <summary>The colour of a pixel; places outside the picture answer its border.</summary>
    public Color GetPixel(int x, int y)
    {
        var at = (Math.Clamp(y, 0, Height - 1) * Width + Math.Clamp(x, 0, Width - 1)) * 4;
        var alpha = Pixels[at + 3];
        if (alpha == 0 && !IsData) return Color.Clear;
        var scale = 1f / (IsData ? 255 : alpha);
        return new Color(Pixels[at] * scale, Pixels[at + 1] * scale, Pixels[at + 2] * scale, alpha / 255f);
    }

    /// <summary>Writes a pixel; follow with <see cref="Apply"/>.</summary>
    public void SetPixel(int x, int y, Color color)
    {
        var at = (y * Width + x) * 4;
        var scale = IsData ? 1f : color.A;
        Pixels[at] = ToByte(color.R * scale);
        Pixels[at + 1] = ToByte(color.G * scale);
        Pixels[at + 2] = ToByte(color.B * scale);
        Pixels[at + 3] = ToByte(color.A);
    }

    /// <summary>The colour at a place from 0 to 1, blended from the four nearest pixels.</summary>
    public Color Sample(float u, float v)
    {
        float x = u * Width - 0.5f, y = v * Height - 0.5f;
        int left = Numbers.ToInt(MathF.Floor(x)), bottom = Numbers.ToInt(MathF.Floor(y));
        var lower = Color.Lerp(GetPixel(left, bottom), GetPixel(left + 1, bottom), x - left);
        var upper = Color.Lerp(GetPixel(left, bottom + 1), GetPixel(left + 1, bottom + 1), x - left);
        return Color.Lerp(lower, upper, y - bottom);
    }

    private static byte ToByte(float value) => (byte)(Numbers.Clamp01(value) * 255f + 0.5f);
}
