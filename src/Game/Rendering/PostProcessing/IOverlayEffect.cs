namespace Orvel.Racing.Rendering;

/// <summary>
/// An effect that only adds to an image. While no other needs the image, it draws straight into the picture, which saves three copies of it.
/// </summary>
public interface IOverlayEffect
{
    void DrawOver(Camera camera, RenderTexture image);
}
