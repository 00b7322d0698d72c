namespace Orvel.Engine;

public enum ShaderPropertyKind
{
    Float,
    Color,
    Vector,
    Texture,
    Cube,
    Floats,
}

/// <summary>A value that a material of the shader can set, and what it is until then.</summary>
public readonly record struct ShaderProperty(string Name, ShaderPropertyKind Kind, Vector4 Default, string DefaultTexture, int Length, bool IsGlobal);

/// <summary>A program for drawing, known by its name and written as a text; see <see cref="ShaderText"/> for how.</summary>
public sealed class Shader : EngineObject
{
    private readonly Dictionary<string, ShaderProperty> _properties = new(StringComparer.Ordinal);

    public Shader(string name, string source)
    {
        Name = name;
        Text = ShaderText.Parse(name, source);
        foreach (var property in Text.Properties)
            if (!property.IsGlobal) _properties[property.Name] = property;
    }

    /// <summary>The properties that a material of this shader has.</summary>
    public IReadOnlyDictionary<string, ShaderProperty> Properties => _properties;

    internal ShaderText Text { get; }

    internal IDisposable? DeviceCopy { get; set; }

    /// <summary>The shader of that name, or null.</summary>
    public static Shader? Find(string name)
    {
        var found = Doors.Resources.Load<Shader>("Shaders/" + name);
        if (found is null) Log.Warning($"There is no shader \"{name}\".");
        return found;
    }

    /// <summary>What stands in for a shader that is missing or whose text is faulty: everybody sees that something is wrong.</summary>
    internal static Shader StandIn(string name) => new(name, "--- pixel\nvec4 pixel() { return vec4(1.0, 0.0, 1.0, 1.0); }\n");

    /// <summary>One of the engine's own shaders, such as "Engine/Lit".</summary>
    internal static Shader Own(string name) =>
        Find(name) ?? throw new InvalidOperationException($"The engine's shader \"{name}\" is not registered.");

    protected override void OnDestroy() => FreeDeviceCopy();

    internal void FreeDeviceCopy()
    {
        DeviceCopy?.Dispose();
        DeviceCopy = null;
    }
}
