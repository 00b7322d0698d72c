namespace Orvel.Engine;

/// <summary>
/// What puts pictures on the screen: OpenGL under a window, nothing at all under a host without one. Everything else about cameras,
/// textures and effects runs the same under both.
/// </summary>
internal interface IGraphicsDevice : IDisposable
{
    /// <summary>Clears and draws what a camera sees into a part of a texture, given in pixels.</summary>
    void DrawCamera(Camera camera, RenderTexture target, Rect area);

    /// <summary>Fills an area of a texture, in pixels, with a part of another, from 0 to 1, through a material.</summary>
    void Copy(Texture source, Rect part, RenderTexture target, Rect area, Material? material, int pass);

    /// <summary>Draws a mesh whose vertices count the texture's pixels from its lower left, so many at a time.</summary>
    void DrawInPixels(RenderTexture target, int step, Mesh mesh, Material material, int pass);

    /// <summary>Reads premultiplied RGBA, rows from the bottom.</summary>
    void ReadPixels(RenderTexture source, Span<byte> pixels);

    /// <summary>Waits until all that was asked for is drawn.</summary>
    void Finish();

    /// <summary>
    /// Frees its copies of meshes, pictures and shaders that were last drawn before that frame, where they take the process's memory; each
    /// comes back when it is next drawn.
    /// </summary>
    void ReleaseCopies(long frame);
}
