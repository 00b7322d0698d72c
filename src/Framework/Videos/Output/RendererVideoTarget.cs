namespace Orvel.Videos.Output.Video;

/// <summary>Shows a video as a texture of a renderer's material.</summary>
public abstract partial class RendererVideoTarget : VideoTarget
{
    [Copied] public Renderer? Renderer;

    /// <summary>The texture's name in the shader.</summary>
    [Copied] public string TargetMaterialProperty = "_MainTex";

    public override VideoOutputRenderMode RenderMode => VideoOutputRenderMode.MaterialTexture;
}
