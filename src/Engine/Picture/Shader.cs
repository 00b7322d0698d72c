namespace Orvel.Engine;

public enum ShaderPropertyKind
{
    Float,
    Color,
    Vector,
    Texture,
    Floats,
}

/// <summary>A program for drawing, known by its name. Its text is content under "Shaders/".</summary>
public sealed class Shader : EngineObject
{
    private readonly Dictionary<string, ShaderPropertyKind> _properties = new(StringComparer.Ordinal);

    public Shader(string name, string source)
    {
        Name = name;
        Source = source;
    }

    public string Source { get; }

    /// <summary>The properties that a material of this shader has.</summary>
    public IReadOnlyDictionary<string, ShaderPropertyKind> Properties => _properties;

    internal object? DeviceCopy { get; set; }

    /// <summary>The shader of that name, or null.</summary>
    public static Shader? Find(string name) => Doors.Resources.Load<Shader>("Shaders/" + name);

    internal void Declare(string property, ShaderPropertyKind kind) => _properties[property] = kind;
}
