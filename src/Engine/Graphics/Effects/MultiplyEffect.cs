namespace Orvel.Engine;

/// <summary>Lays a colour over its camera's image: white leaves it as it is, black hides it.</summary>
public sealed partial class MultiplyEffect : Behaviour, IImageHook
{
    [Copied] public Color Color = Color.White;

    /// <summary>How strong the colour is, 0 to 1.</summary>
    [Copied] public float Ratio = 1f;

    private Material? _material;

    public void OnImage(RenderTexture source, RenderTexture? destination)
    {
        _material ??= new Material(Shader.Own("Engine/ImageMultiply"));
        _material.Color = Color;
        _material.SetFloat("_MultiplyRatio", Ratio);
        Graphics.Copy(source, destination, _material);
    }
}
