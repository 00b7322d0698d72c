using System.IO;
using System.Reflection;

namespace Orvel.Engine;

/// <summary>The shaders that come with the engine, found under "Shaders/Engine/".</summary>
internal static class EngineShaders
{
    private static readonly string[] s_names = ["Lit", "Unlit", "Sprite", "Additive", "Multiply", "Text", "Sky", "Copy", "Bloom", "Shadow"];

    public static void Register(ResourceStore resources)
    {
        foreach (var name in s_names) resources.Register("Shaders/Engine/" + name, () => new Shader("Engine/" + name, Read(name)));
    }

    /// <summary>One of the texts beside this file.</summary>
    public static string Read(string name)
    {
        using var stream = Assembly.GetExecutingAssembly().GetManifestResourceStream($"Shaders/{name}.glsl") ??
            throw new FileNotFoundException($"The engine has no shader text \"{name}.glsl\".");
        using var reader = new StreamReader(stream);
        return reader.ReadToEnd();
    }
}
