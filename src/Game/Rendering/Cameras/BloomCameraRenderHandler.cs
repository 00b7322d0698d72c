namespace Orvel.Racing.Rendering;

/// <summary>The camera that draws what glows; its textures follow the number of views on the screen.</summary>
public sealed class BloomCameraRenderHandler : CameraRenderHandler
{
    public const string BLOOM_ON_PROPERTY_NAME = "_BloomOn";

    protected override bool CreateRenderTextureOnInitialize => false;

    /// <summary>Tells shaders that only what glows is wanted.</summary>
    public static void ActivateBloomMask(bool isActive) => Graphics.Globals.SetFloat(BLOOM_ON_PROPERTY_NAME, isActive ? 1f : 0f);
}
