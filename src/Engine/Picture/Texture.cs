namespace Orvel.Engine;

public enum TextureWrap
{
    Repeat,
    Clamp,
}

public enum TextureFilter
{
    Smooth,
    Point,
}

/// <summary>A picture that materials can show. Its device copy is made when it is first drawn.</summary>
public abstract class Texture : EngineObject
{
    public int Width { get; protected set; }

    public int Height { get; protected set; }

    public TextureWrap Wrap { get; set; } = TextureWrap.Clamp;

    public TextureFilter Filter { get; set; } = TextureFilter.Smooth;

    /// <summary>Goes up when the pixels change, so that the picture back end knows when to upload.</summary>
    public int Version { get; protected set; }

    /// <summary>What the picture back end keeps for this texture.</summary>
    internal object? DeviceCopy { get; set; }
}

/// <summary>A picture whose pixels code can read and write: premultiplied RGBA, rows from the bottom.</summary>
public sealed class Texture2D : Texture
{
    private byte[] _pixels;

    public Texture2D(int width, int height)
    {
        Width = width;
        Height = height;
        _pixels = new byte[width * height * 4];
    }

    public byte[] Pixels => _pixels;

    /// <summary>Tells that <see cref="Pixels"/> changed.</summary>
    public void Apply() => Version++;

    /// <summary>Gives the texture a new size and new pixels.</summary>
    public void Reset(int width, int height, byte[] pixels)
    {
        if (pixels.Length != width * height * 4) throw new ArgumentException($"A picture of {width} x {height} needs {width * height * 4} bytes, not {pixels.Length}.", nameof(pixels));
        (Width, Height, _pixels) = (width, height, pixels);
        Version++;
    }
}
