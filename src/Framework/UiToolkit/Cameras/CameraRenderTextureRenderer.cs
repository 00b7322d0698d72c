namespace Orvel.Cameras.Effects;

/// <summary>Shows a texture in place of what the camera of this object sees.</summary>
public sealed partial class CameraRenderTextureRenderer : Behaviour, IImageHook
{
    /// <summary>The texture; without one the camera's own picture shows.</summary>
    [Copied] public RenderTexture? _renderTexture;

    /// <summary>Takes the texture to show and frees the one before.</summary>
    public void SetRenderTexture(RenderTexture? texture)
    {
        if (texture == _renderTexture) return;
        if (_renderTexture.Exists()) _renderTexture.Release();
        _renderTexture = texture;
    }

    public void OnImage(RenderTexture source, RenderTexture? destination) => Graphics.Copy(_renderTexture.IfExists() ?? source, destination);
}
