namespace Orvel.Engine;

/// <summary>The engine's own shaders, as letters, sprites, lines and particles need them.</summary>
internal static class DrawingShaders
{
    private static readonly PerEngine<Dictionary<string, Shader>> s_standIns = new(static () => new Dictionary<string, Shader>(StringComparer.Ordinal));

    /// <summary>The shader of that name. A host that draws nothing may have none; then an empty one stands in.</summary>
    public static Shader Find(string name)
    {
        if (Shader.Find(name) is { } shader) return shader;
        if (!s_standIns.Value.TryGetValue(name, out shader)) s_standIns.Value.Add(name, shader = new Shader(name, ""));
        return shader;
    }
}
