namespace Orvel.Engine;

/// <summary>Which version of its shader a material needs; found out again when material or global keywords change.</summary>
internal sealed class MaterialState
{
    /// <summary>On by itself for a material without a picture, which then isn't read.</summary>
    private const string NoPicture = "TEXTURE_OFF";

    private int _materialVersion = -1;
    private int _globalVersion = -1;
    private Shader? _shader;
    private ulong _keywords;

    /// <summary>The shader's keywords that are on, a bit each, in the order of its text.</summary>
    public ulong KeywordsOf(Material material, Shader shader, ShaderGlobals globals)
    {
        if (_materialVersion == material.Version && _globalVersion == globals.KeywordVersion && _shader == shader) return _keywords;
        _materialVersion = material.Version;
        _globalVersion = globals.KeywordVersion;
        _shader = shader;
        _keywords = 0;
        var known = shader.Text.Keywords;
        for (var i = 0; i < known.Count; i++)
            if (material.HasKeyword(known[i]) || globals.HasKeyword(known[i]) || known[i] == NoPicture && material.MainTexture is null)
                _keywords |= 1ul << i;
        return _keywords;
    }
}
