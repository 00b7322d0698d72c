namespace Orvel.Engine;

/// <summary>
/// The textures of the frame's picture: one as coarse as the screen's resolution says, and a finer one for interfaces where that is asked for.
/// </summary>
internal sealed class ScreenPicture
{
    private RenderTexture? _plain, _fine;
    private EdgeQuality _edges;

    /// <summary>Pixels for each of the screen's, along either side; 1 until the frame comes to its interface.</summary>
    public int Fineness { get; set; } = 1;

    /// <summary>What is drawn into at present.</summary>
    public RenderTexture Texture(EdgeQuality edges)
    {
        if (_edges != edges) Free();
        _edges = edges;
        if (Fineness > 1) return Fitting(ref _fine);
        if (Screen.InterfaceFineness == 1) Free(ref _fine);
        return Fitting(ref _plain);
    }

    private static void Free(ref RenderTexture? texture)
    {
        texture?.DestroyNow();
        texture = null;
    }

    private RenderTexture Fitting(ref RenderTexture? texture)
    {
        int width = Screen.Width * Fineness, height = Screen.Height * Fineness;
        if (texture is not null && (texture.Width != width || texture.Height != height)) Free(ref texture);
        return texture ??= new RenderTexture(width, height) { Name = "Screen" };
    }

    private void Free()
    {
        Free(ref _plain);
        Free(ref _fine);
    }
}
