namespace Orvel.Engine;

public enum RenderTextureFormat
{
    /// <summary>Eight bits a colour, as seen.</summary>
    Rgba8,

    /// <summary>Sixteen-bit floats, for values beyond 0 to 1.</summary>
    Rgba16F,
}

/// <summary>What a render texture is made of; equal ones are interchangeable.</summary>
public readonly record struct RenderTextureInfo(int Width, int Height, int DepthBits = 24, RenderTextureFormat Format = RenderTextureFormat.Rgba8)
{
    /// <summary>Samples a pixel for smooth edges; 0 takes as many as the window's picture when there is a depth buffer.</summary>
    public int Samples { get; init; }
}

/// <summary>A texture that cameras and effects draw into. Its memory on the device is taken when it is first used.</summary>
public sealed class RenderTexture : Texture
{
    public RenderTexture(RenderTextureInfo info)
    {
        if (info.Width < 1 || info.Height < 1)
            throw new ArgumentOutOfRangeException(nameof(info), $"A texture of {info.Width} x {info.Height} pixels can't be.");
        Info = info;
        Width = info.Width;
        Height = info.Height;
    }

    public RenderTexture(int width, int height, int depthBits = 24, RenderTextureFormat format = RenderTextureFormat.Rgba8)
        : this(new RenderTextureInfo(width, height, depthBits, format))
    {
    }

    public RenderTextureInfo Info { get; }

    /// <summary>
    /// Another of the same make whose depth buffer serves this one too; for pictures that are drawn one after the other, each from a clear start.
    /// </summary>
    public RenderTexture? DepthLender { get; init; }

    /// <summary>The colour that filled it last; all that a host without pictures can tell of its pixels.</summary>
    internal Color Fill { get; set; }

    /// <summary>One from the pool, with any contents; give it back with <see cref="ReleaseTemporary"/> in the same frame.</summary>
    public static RenderTexture GetTemporary(RenderTextureInfo info) => Doors.Graphics.Temporaries.Get(info);

    public static void ReleaseTemporary(RenderTexture? texture)
    {
        if (texture.Exists()) Doors.Graphics.Temporaries.Release(texture);
    }

    /// <summary>Frees its memory on the device at once; drawing into it takes new memory.</summary>
    public void Release() => FreeDeviceCopy();
}
