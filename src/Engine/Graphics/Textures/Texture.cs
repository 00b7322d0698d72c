namespace Orvel.Engine;

public enum TextureWrap
{
    Repeat,
    Clamp,
}

public enum TextureFilter
{
    /// <summary>Blends neighbours, and smaller copies of the picture where it is drawn small.</summary>
    Smooth,

    /// <summary>Blends neighbours only: for a picture that changes often, or is always read at its full size.</summary>
    Blended,

    /// <summary>Shows each pixel as a square.</summary>
    Point,
}

/// <summary>
/// A picture that materials can show. Its device copy is made when it is first drawn, and freed when the texture is destroyed or
/// nothing can reach it any more.
/// </summary>
public abstract class Texture : EngineObject
{
    public int Width { get; protected set; }

    public int Height { get; protected set; }

    public TextureWrap Wrap { get; set; } = TextureWrap.Clamp;

    public TextureFilter Filter { get; set; } = TextureFilter.Smooth;

    /// <summary>Stays as fine as it is, whatever <see cref="GraphicsQuality.TextureLimit"/> says: letters, icons and tables of values.</summary>
    public bool KeepsDetail { get; set; }

    /// <summary>Goes up when the pixels change, so that the picture back end knows when to upload.</summary>
    public int Version { get; protected set; }

    /// <summary>What the picture back end keeps for this texture.</summary>
    internal IDisposable? DeviceCopy { get; set; }

    protected override void OnDestroy() => FreeDeviceCopy();

    internal void FreeDeviceCopy()
    {
        DeviceCopy?.Dispose();
        DeviceCopy = null;
    }
}
