using System.Globalization;

namespace Orvel.Engine;

/// <summary>
/// Shows a text in its object's plane. The house's letters serve Latin, Greek and Cyrillic, a shipped font Japanese, the
/// system's fonts all other scripts. Its bounds follow every change at once; while nothing changes it costs nothing.
/// </summary>
public sealed partial class TextMesh : Renderer
{
    private const float GlossDepth = 0.02f;

    private static readonly PerEngine<Material> s_material = new(static () =>
        new Material(Shader.Own("Engine/Text")) { Name = "Text", MainTexture = TextFaces.Current.Atlas.Texture });

    private readonly TextLayout _layout = new();
    private readonly TextMeshWriter _writer = new();
    private string? _string = "";
    private char[] _characters = [];
    private int _length;
    private bool _isPlaced;
    private bool _isDrawn;
    private int _atlasVersion;

    public TextMesh()
    {
        SharedMaterials = [UsualMaterial];
        CastsShadow = false;
        IsSteady = true;
    }

    /// <summary>What is shown; line breaks begin new lines.</summary>
    [Copied]
    public string Text
    {
        get => _string ??= new string(_characters, 0, _length);
        set
        {
            SetText(value);
            _string ??= value;
        }
    }

    /// <summary>How large the letters are: the font size in local units when <see cref="FontSize"/> is 10.</summary>
    [Copied] public float CharacterSize { get; set => Change(ref field, value); } = 40f;

    /// <summary>The letters' size in points, ten to the unit of <see cref="CharacterSize"/>; size tags count in it too.</summary>
    [Copied] public float FontSize { get; set => Change(ref field, value); } = 10f;

    /// <summary>The letters; null for the house's usual ones.</summary>
    [Copied] public Font? Font { get; set => Change(ref field, value); }

    /// <summary>Where shorter lines stand beside longer ones.</summary>
    [Copied] public TextAlignment Alignment { get; set => Change(ref field, value); } = TextAlignment.Left;

    /// <summary>Which point of the text lies at the object's place.</summary>
    [Copied] public TextAnchor Anchor { get; set => Change(ref field, value); } = TextAnchor.UpperLeft;

    /// <summary>A factor on the distance of lines.</summary>
    [Copied] public float LineSpacing { get; set => Change(ref field, value); } = 1f;

    /// <summary>Lines break where they get wider, in local units; 0 keeps them whole.</summary>
    [Copied] public float WrapWidth { get; set => Change(ref field, value); }

    /// <summary>Understands tags: b, i, color=#RRGGBB, size=12 and link=name.</summary>
    [Copied] public bool RichText { get; set => Change(ref field, value); } = true;

    /// <summary>Gives all digits the same room, so that running numbers don't shake.</summary>
    [Copied] public bool EvenDigits { get; set => Change(ref field, value); }

    /// <summary>The letters; its alpha fades the other colours too.</summary>
    [Copied] public Color Color { get; set => Recolor(ref field, value); } = Color.White;

    /// <summary>The colour at the letters' feet, where it differs.</summary>
    [Copied] public Color? LowerColor { get; set => Recolor(ref field, value); }

    /// <summary>The outline's colour; clear for none.</summary>
    [Copied] public Color OutlineColor { get; set => Recolor(ref field, value); } = Color.Clear;

    /// <summary>How far the outline reaches, as a part of the letters' size; up to 0.12.</summary>
    [Copied] public float OutlineWidth { get; set => Recolor(ref field, value); } = 0.065f;

    /// <summary>The shadow's colour; clear for none.</summary>
    [Copied] public Color ShadowColor { get; set => Recolor(ref field, value); } = Color.Clear;

    /// <summary>Where the shadow lies, as a part of the letters' size.</summary>
    [Copied] public Vector2 ShadowOffset { get; set => Recolor(ref field, value); } = new(0f, -0.06f);

    /// <summary>How widely the shadow's edge fades, as a part of the letters' size; up to 0.1.</summary>
    [Copied] public float ShadowSoftness { get; set => Recolor(ref field, value); } = 0.03f;

    /// <summary>How brightly the letters' upper edges catch light, 0 to 1: for titles.</summary>
    [Copied] public float Gloss { get; set => Recolor(ref field, value); }

    /// <summary>Moves each corner of the letters before they are drawn, such as onto a circle; bounds stay those of the straight text.</summary>
    public Func<Vector3, Vector3>? Bend { get; set => Recolor(ref field, value); }

    /// <summary>The width of the widest line and the height of all lines, in local units.</summary>
    public Vector2 Size
    {
        get
        {
            Place();
            return _layout.Size;
        }
    }

    public override Bounds LocalBounds
    {
        get
        {
            Place();
            var corner = UpperLeft;
            return Bounds.FromMinMax(new Vector3(corner.X, corner.Y - _layout.Size.Y, 0f), new Vector3(corner.X + _layout.Size.X, corner.Y, 0f));
        }
    }

    internal static Material UsualMaterial => s_material.Value;

    protected override Mesh? MeshToDraw
    {
        get
        {
            Place();
            if (_length == 0) return null;
            if (!_isDrawn || _atlasVersion != TextFaces.Current.Atlas.Version) Draw();
            return _writer.Mesh;
        }
    }

    private TextFormat Format =>
        new(Font ?? Engine.Font.Rounded, CharacterSize * FontSize / 10f, Alignment, LineSpacing, WrapWidth, RichText, FontSize, EvenDigits);

    private Vector2 UpperLeft => new(-_layout.Size.X * ((int)Anchor % 3) / 2f, _layout.Size.Y * ((int)Anchor / 3) / 2f);

    /// <summary>Shows a text that needs no string: for what changes every frame.</summary>
    public void SetText(ReadOnlySpan<char> text)
    {
        if (text.SequenceEqual(_characters.AsSpan(0, _length))) return;
        if (_characters.Length < text.Length) _characters = new char[Math.Max(text.Length, _characters.Length * 2)];
        text.CopyTo(_characters);
        _length = text.Length;
        _string = null;
        _isPlaced = _isDrawn = false;
    }

    /// <summary>Shows a whole number without making a string.</summary>
    public void SetNumber(int number)
    {
        Span<char> digits = stackalloc char[12];
        number.TryFormat(digits, out var length, default, CultureInfo.InvariantCulture);
        SetText(digits[..length]);
    }

    /// <summary>The width that another text would have here without being wrapped, in local units.</summary>
    public float Measure(ReadOnlySpan<char> text) => TextLayout.Measure(text, Format with { WrapWidth = 0f });

    /// <summary>The name that the link tag at a place in the world has, or null.</summary>
    public string? LinkAt(Vector3 place)
    {
        Place();
        return _layout.LinkAt(Transform.InverseTransformPoint(place).XY() - UpperLeft);
    }

    /// <summary>Shows only what lies between two heights in the world.</summary>
    public void SetClipBand(float bottom, float top)
    {
        Material!.SetFloat("_PositionBottom", bottom);
        Material!.SetFloat("_PositionTop", top);
    }

    protected override void OnDestroy() => _writer.Mesh.DestroyNow();

    private void Place()
    {
        if (_isPlaced) return;
        _isPlaced = true;
        _layout.Set(_characters.AsSpan(0, _length), Format);
    }

    private void Draw()
    {
        var faces = TextFaces.Current;
        // Letters that are new to the texture may move the others: then once more.
        do
        {
            _atlasVersion = faces.Atlas.Version;
            DrawLayers(faces, (Font ?? Engine.Font.Rounded).Weight);
        } while (_atlasVersion != faces.Atlas.Version);

        _isDrawn = true;
    }

    private void DrawLayers(TextFaces faces, float weight)
    {
        var shadow = Fade(ShadowColor);
        var outline = Fade(OutlineColor);
        bool hasShadow = shadow.A > 0f, hasOutline = outline.A > 0f, isGlossy = Gloss > 0f;
        _writer.Begin(_layout.Glyphs.Count * (1 + (hasShadow ? 1 : 0) + (hasOutline ? 1 : 0) + (isGlossy ? 2 : 0)));
        var corner = UpperLeft;
        var reach = weight + (hasOutline ? OutlineWidth : 0f);
        var letters = new TextLayer(Color, LowerColor is { } lower ? Fade(lower) : Color, Vector2.Zero, weight, 0f, true);
        if (hasShadow) _writer.Add(_layout, corner, new TextLayer(shadow, shadow, ShadowOffset, reach, ShadowSoftness, false), faces);
        if (hasOutline) _writer.Add(_layout, corner, new TextLayer(outline, outline, Vector2.Zero, reach, 0f, false), faces);
        _writer.Add(_layout, corner, letters, faces);
        if (isGlossy)
        {
            // A finer white letter, of which the same letter a little lower leaves only the upper edges.
            var light = Color.White.WithAlpha(Gloss * Color.A);
            _writer.Add(_layout, corner, new TextLayer(light, light, Vector2.Zero, weight - GlossDepth, 0f, false), faces);
            _writer.Add(_layout, corner, letters with { Offset = new Vector2(0f, -GlossDepth), Grow = weight - GlossDepth }, faces);
        }

        _writer.End(Bend);

        Color Fade(Color other) => other.WithAlpha(other.A * Color.A);
    }

    private void Change<T>(ref T field, T value)
    {
        if (EqualityComparer<T>.Default.Equals(field, value)) return;
        field = value;
        _isPlaced = _isDrawn = false;
    }

    private void Recolor<T>(ref T field, T value)
    {
        if (EqualityComparer<T>.Default.Equals(field, value)) return;
        field = value;
        _isDrawn = false;
    }
}
