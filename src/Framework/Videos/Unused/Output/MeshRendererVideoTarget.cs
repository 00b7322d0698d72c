namespace Orvel.Videos.Output.Video;

/// <summary>Shows a video on a mesh of 1 x 1, whose scale is its size.</summary>
public sealed class MeshRendererVideoTarget : RendererVideoTarget
{
    public override Vector2 GetTargetSize() => Renderer.Exists() ? Renderer.Transform.LocalScale.AsVector2() : Vector2.Zero;

    public override void SetScaledSize(Vector2 size)
    {
        if (Renderer.Exists()) Renderer.Transform.LocalScale = new Vector3(size, Renderer.Transform.LocalScale.Z);
    }
}
