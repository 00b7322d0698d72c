using System.Globalization;
using System.Text;

namespace Orvel.Engine;

internal enum ShaderBlend
{
    /// <summary>Replaces what is there.</summary>
    None,

    /// <summary>Covers by its alpha; colours are multiplied by it already.</summary>
    Alpha,

    Add,
    Multiply,
}

internal enum ShaderDepth
{
    /// <summary>Hidden by what is nearer, and hides what is farther.</summary>
    Write,

    /// <summary>Hidden by what is nearer.</summary>
    Read,

    Off,
}

internal enum ShaderCull
{
    Back,
    Front,
    Off,
}

/// <summary>
/// A shader as it is written. First lines that say what it needs, a word and its values each; then "--- vertex" with a function
/// <c>void vertex()</c> that may change <c>world</c>, <c>normal</c>, <c>uv</c> and <c>color</c>, which can be left out; then "--- pixel" with a function
/// <c>vec4 pixel()</c> that answers the colour, multiplied by its alpha.
/// <code>
/// queue 3000                      draw order of its materials: 2000 for solids, 3000 for what shines through
/// blend none|alpha|add|multiply   cull back|front|off   depth write|read|off   mask rgba
/// blend add 2                     only for pass 2; PASS tells the text which one it is
/// float _Gloss 0.5                a property with its value until a material sets it; likewise color, vector, texture, cube,
/// texture _MainTex white          floats _Bands 6 (a list of six)
/// global color _Tint              a value of ShaderGlobals; of a list, _Bands(2) reads the third number
/// keywords SMOKE_ON SMOKE_OFF     each can be asked for with #ifdef
/// tag Effect Glow                 by which a replacement shader chooses what to draw
/// versions Track Decoration       as a replacement: one version for each value of the tag, asked for with #ifdef VERSION_Track
/// version Track 1 0 _Height 1     the same with one colour for all of it, each part a number or a property; then "--- pixel" can be left out,
///                                 and such pictures are drawn without a window too, for code that reads them back
/// rise _Height                    lifts things by a property, in units
/// light                           gives the functions of Light.glsl
/// </code>
/// </summary>
internal sealed class ShaderText
{
    /// <summary>A property that wipes out in place of covering when it is 0, for shaders that blend by alpha.</summary>
    public const string SourceFactor = "_SrcBlend";

    public int Queue { get; private set; } = 2000;
    public ShaderBlend Blend { get; private set; }
    public Dictionary<int, ShaderBlend> PassBlends { get; } = [];
    public ShaderCull Cull { get; private set; }
    public ShaderDepth Depth { get; private set; }
    public string Mask { get; private set; } = "rgba";
    public bool IsLit { get; private set; }
    public bool HasSourceFactor { get; private set; }
    public List<ShaderProperty> Properties { get; } = [];
    public List<string> Keywords { get; } = [];
    public List<string> Versions { get; } = [];

    /// <summary>The colours of versions that have only one, in the order of <see cref="Versions"/>.</summary>
    public List<string[]> FlatColors { get; } = [];

    /// <summary>The property by which things are lifted; empty for none.</summary>
    public string Rise { get; private set; } = "";
    public Dictionary<string, string> Tags { get; } = new(StringComparer.Ordinal);
    public string Vertex { get; private set; } = "";
    public string Pixel { get; private set; } = "";

    public static ShaderText Parse(string name, string source)
    {
        var text = new ShaderText();
        // No text at all: the mesh's own colours.
        if (source.Length == 0) source = "--- pixel\nvec4 pixel() { return v_color; }\n";
        var head = text.SplitParts(source.ReplaceLineEndings("\n"));
        var number = 0;
        foreach (var line in head.Split('\n'))
        {
            number++;
            var words = line.Split(' ', StringSplitOptions.RemoveEmptyEntries | StringSplitOptions.TrimEntries);
            if (words.Length == 0 || words[0].StartsWith("//", StringComparison.Ordinal)) continue;
            if (!text.Take(words)) throw new FormatException($"The shader \"{name}\" can't be read: line {number}, \"{line.Trim()}\".");
        }

        if (text.Pixel.Length == 0 && text.FlatColors.Count > 0) text.Pixel = text.WriteFlatPixel();
        if (text.Rise.Length > 0) text.Vertex = $"void vertex() {{ world.y += {text.Rise}; }}\n";
        if (text.Pixel.Length == 0) throw new FormatException($"The shader \"{name}\" has no part \"--- pixel\".");
        return text;
    }

    private string SplitParts(string source)
    {
        var pixel = source.IndexOf("--- pixel\n", StringComparison.Ordinal);
        if (pixel < 0) return source;
        Pixel = source[(pixel + 10)..];
        var vertex = source.IndexOf("--- vertex\n", StringComparison.Ordinal);
        if (vertex < 0 || vertex > pixel) return source[..pixel];
        Vertex = source[(vertex + 11)..pixel];
        return source[..vertex];
    }

    private bool Take(string[] words)
    {
        switch (words[0])
        {
            case "queue":
                return words.Length == 2 && Assign(int.TryParse(words[1], CultureInfo.InvariantCulture, out var queue), () => Queue = queue);
            case "blend":
                return words.Length is 2 or 3 && TakeBlend(words);
            case "cull":
                return words.Length == 2 && Assign(Enum.TryParse<ShaderCull>(words[1], true, out var cull), () => Cull = cull);
            case "depth":
                return words.Length == 2 && Assign(Enum.TryParse<ShaderDepth>(words[1], true, out var depth), () => Depth = depth);
            case "mask":
                return words.Length == 2 && Assign(true, () => Mask = words[1]);
            case "light":
                return TakeLight();
            case "keywords":
                return Assign(true, () => Keywords.AddRange(words.AsSpan(1)));
            case "versions":
                return Assign(true, () => Versions.AddRange(words.AsSpan(1)));
            case "version":
                return words.Length == 6 && Assign(true, () =>
                {
                    Versions.Add(words[1]);
                    FlatColors.Add(words[2..]);
                });
            case "rise":
                return words.Length == 2 && Assign(true, () => Rise = words[1]);
            case "tag":
                return words.Length == 3 && Assign(true, () => Tags[words[1]] = words[2]);
            case "global":
                return words.Length > 2 && TakeProperty(words.AsSpan(1), true);
            default:
                return words.Length > 1 && TakeProperty(words, false);
        }
    }

    public ShaderBlend BlendOf(int pass) => PassBlends.GetValueOrDefault(pass, Blend);

    private bool TakeBlend(string[] words)
    {
        if (!Enum.TryParse<ShaderBlend>(words[1], true, out var blend)) return false;
        if (words.Length == 2) Blend = blend;
        else if (int.TryParse(words[2], CultureInfo.InvariantCulture, out var pass)) PassBlends[pass] = blend;
        else return false;
        return true;
    }

    // The functions of Light.glsl read the two further highlights.
    private bool TakeLight()
    {
        IsLit = true;
        foreach (var name in (ReadOnlySpan<string>)["_SpecularLight2", "_SpecularLight3"])
        {
            Properties.Add(new ShaderProperty(name, ShaderPropertyKind.Vector, default, "", 1, true));
            Properties.Add(new ShaderProperty(name + "Color", ShaderPropertyKind.Color, default, "", 1, true));
            Properties.Add(new ShaderProperty(name + "Intensity", ShaderPropertyKind.Float, default, "", 1, true));
        }

        return true;
    }

    private string WriteFlatPixel()
    {
        var text = new StringBuilder("vec4 pixel() {\n");
        for (var i = 0; i < FlatColors.Count; i++)
            text.Append("#ifdef VERSION_").Append(Versions[i]).Append("\n    return vec4(").AppendJoin(", ", FlatColors[i]).Append(");\n#endif\n");
        return text.Append("    return vec4(0.0);\n}\n").ToString();
    }

    private static bool Assign(bool valid, Action set)
    {
        if (valid) set();
        return valid;
    }

    private bool TakeProperty(ReadOnlySpan<string> words, bool isGlobal)
    {
        if (!Enum.TryParse<ShaderPropertyKind>(words[0], true, out var kind)) return false;
        if (kind is ShaderPropertyKind.Texture or ShaderPropertyKind.Cube)
        {
            Properties.Add(new ShaderProperty(words[1], kind, default, words.Length > 2 ? words[2] : "white", 1, isGlobal));
            return true;
        }

        HasSourceFactor |= words[1] == SourceFactor;
        var value = kind == ShaderPropertyKind.Color && !isGlobal ? Vector4.One : Vector4.Zero;
        for (var i = 2; i < Math.Min(words.Length, 6); i++)
        {
            if (!float.TryParse(words[i], CultureInfo.InvariantCulture, out var number)) return false;
            value[i - 2] = number;
        }

        var length = kind == ShaderPropertyKind.Floats ? Math.Max(1, (int)value.X) : 1;
        Properties.Add(new ShaderProperty(words[1], kind, kind == ShaderPropertyKind.Floats ? default : value, "", length, isGlobal));
        return true;
    }
}
