namespace Orvel.Utilities;

/// <summary>Replaces a shader on all materials of its object and below, and gives them one colour. Repeats this if the material changes.</summary>
public sealed partial class ShaderSwitcher : Behaviour
{
    /// <summary>The name of the shader to replace.</summary>
    [Copied] public string OriginalShaderName = "";

    /// <summary>The name of the shader to put in its place.</summary>
    [Copied] public string NewShaderName = "";

    /// <summary>The colour for all materials that have a colour property.</summary>
    [Copied] public Color MainColor = Color.White;

    private const string ColorProperty = "_Color";

    private Renderer? _renderer;
    private Shader? _oldShader;
    private Shader? _newShader;

    protected override void OnFirstFrame()
    {
        _oldShader = Shader.Find(OriginalShaderName);
        _newShader = Shader.Find(NewShaderName);
        _renderer = Get<Renderer>();
        if (_renderer.Exists()) Switch(SceneObject);
    }

    protected override void OnLateFrame()
    {
        if (_renderer.Exists() && _renderer.Material is { } material && !IsSwitched(material)) Switch(SceneObject);
    }

    private bool IsSwitched(Material material) =>
        Vector4.DistanceSquared(material.Color.ToVector4(), MainColor.ToVector4()) < 1e-10f &&
        material.Shader.Name.Equals(NewShaderName, StringComparison.OrdinalIgnoreCase);

    private void Switch(SceneObject at)
    {
        foreach (var child in at.Transform.Children) Switch(child.SceneObject);
        if (at.Get<Renderer>() is not { } renderer) return;
        foreach (var material in renderer.Materials)
        {
            if (material is null) continue;
            if (material.Shader == _oldShader && _newShader is not null) material.Shader = _newShader;
            if (material.Has(ColorProperty)) material.SetColor(ColorProperty, MainColor);
        }
    }
}
