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
/// <c>void vertex()</c> that may change <c>world</c>, <c>normal</c>, <c>uv</c> and <c>color</c>, which can be left out;
/// then "--- pixel" with a function
/// <c>vec4 pixel()</c> that answers the colour, multiplied by its alpha.
/// <code>
/// queue 3000                      draw order of its materials: 2000 for solids, 3000 for what shines through
/// blend none|alpha|add|multiply   cull back|front|off   depth write|read|off   mask rgba
/// blend add 2                     only for pass 2; PASS tells the text which one it is
/// float _Gloss 0.5                a property with its value until a material sets it; likewise color, vector, texture, cube,
/// texture _MainTex white          cube _Sky black                 floats _Bands 6 (a list of six)
/// global color _Tint              a value of ShaderGlobals; of a list, _Bands(2) reads the third number
/// keywords SMOKE_ON SMOKE_OFF     each can be asked for with #ifdef
/// tag Effect Glow                 by which a replacement shader chooses what to draw
/// versions Track Decoration       as a replacement: one version for each value of the tag, asked for with #ifdef VERSION_Track
/// version Track 1 0 _Height 1     the same with one colour for all of it, each part a number or a property; then "--- pixel" can be left out,
///                                 and such pictures are drawn without a window too, for code that reads them back
/// rise _Height                    lifts things by a property, in units
/// light                           gives the functions of Light.glsl
/// include Parts/Ground            takes the values, keywords and functions of another text, which has no vertex() or pixel() of its own
/// flat                            queue 3000, blend alpha, cull off, depth read, _Color and _MainTex: all that flat pictures have in common
/// </code>
/// </summary>
internal sealed partial class ShaderText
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

    /// <summary>It asks where a vertex stands within its mesh, or where the mesh stands, so its meshes can't be melted into one.</summary>
    public bool ReadsOwnSpace { get; private set; }

    public ShaderBlend BlendOf(int pass) => PassBlends.GetValueOrDefault(pass, Blend);
}
