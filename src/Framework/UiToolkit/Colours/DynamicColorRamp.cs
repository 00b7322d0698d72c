namespace Orvel.Colors;

/// <summary>Gives a renderer a run of colours while it is enabled, in a material of its own.</summary>
public sealed partial class DynamicColorRamp : Behaviour
{
    [Copied] public ColorRampResource? Resource;

    /// <summary>The texture that the material reads the colours from.</summary>
    [Copied] public string _texturePropertyName = "_RampTex";

    /// <summary>What is coloured; this object's own renderer when left empty.</summary>
    [Copied] public Renderer? _renderer;

    private Material? _sourceMaterial;

    public Texture2D? Texture => Resource.IfExists()?.GetTexture();

    protected override void OnCreate() => _renderer ??= Get<Renderer>();

    protected override void OnEnable()
    {
        if (!_renderer.Exists() || _renderer.SharedMaterial is not { } source || _texturePropertyName.Length == 0) return;
        _sourceMaterial = source;
        var material = source.Clone();
        if (material.Has(_texturePropertyName)) material.SetTexture(_texturePropertyName, Texture);
        _renderer.SharedMaterial = material;
    }

    protected override void OnDisable()
    {
        if (_renderer.Exists() && _sourceMaterial is not null) _renderer.SharedMaterial = _sourceMaterial;
        _sourceMaterial = null;
    }
}
