namespace Orvel.UI.Components.Text;

/// <summary>
/// Sets a paragraph word by word, each an object of its own. A word's first character can be a mark: "/" breaks the line, "^" indents the rest of
/// it, "@" makes the word bold, and "#" with a digit stands for one of the <see cref="TextObjects"/>.
/// </summary>
public partial class TextArea : Component
{
    private const float IndentationInSpaces = 4f;

    [Copied] public string DefaultText = "";

    /// <summary>The scale of each word.</summary>
    [Copied] public float CharacterSize = 1f;

    [Copied] public Color LetterColor = Color.Black;

    /// <summary>Distance between lines, in units.</summary>
    [Copied] public float LineHeight = 50f;

    /// <summary>Offset of bold words. Its x component also moves the words that follow.</summary>
    [Copied] public Vector3 BoldTextOffset;

    /// <summary>Pictures that can be inserted into the text.</summary>
    [Copied] public List<SceneObject> TextObjects = [];

    /// <summary>Vertical offset of the inserted pictures, in units.</summary>
    [Copied] public float TextObjectOffsetY;

    [Copied] public bool ShouldAlignCenter;

    /// <summary>
    /// Shader for the words that hides everything above <see cref="ClippingShaderTop"/> and below <see cref="ClippingShaderBottom"/>. Null for no
    /// clipping.
    /// </summary>
    [Copied] public Shader? ClippingTextMeshShader;

    /// <summary>Shader that clips inserted pictures in the same way; null for no clipping.</summary>
    [Copied] public Shader? ClippingImageShader;
    [Copied] public Transform? ClippingShaderTop;
    [Copied] public Transform? ClippingShaderBottom;

    /// <summary>Template for words that aren't bold. Contains a <see cref="TextMesh"/>.</summary>
    [Copied] public SceneObject? NormalTextPrefab;

    [Copied] public SceneObject? BoldTextPrefab;

    /// <summary>Determines the maximum width of a line.</summary>
    [Copied] public BoxCollider? TextBounds;

    private readonly List<Transform> _lines = [];
    private float _cursor;
    private float _indentation;

    public string Text { get; protected set; } = "";

    public IReadOnlyList<string> Words { get; private set; } = [];

    public List<SceneObject> TextMeshes { get; } = [];

    public int LineCount => _lines.Count;

    public float WordSpacing { get; private set; } = 1f;

    private float Width => TextBounds!.Bounds.Size.X;

    public void SetText(string text)
    {
        Text = text;
        Build();
    }

    public float GetFlowTextHeight() => LineHeight * (LineCount + 1);

    protected override void OnCreate()
    {
        Get<TextMesh>()?.Destroy();
        MeasureSpace();
        LoadDefaultText();
        Build();
        var box = Get<BoxCollider>()!;
        var height = GetFlowTextHeight();
        var bounds = box.Bounds;
        box.Size = new Vector3(Width, height, bounds.Size.Z);
        box.Center = bounds.Center with { Y = LineHeight - height / 2f };
    }

    protected virtual string ParseAndReplaceText(string text) => text;

    protected virtual void LoadDefaultText() => Text = DefaultText;

    /// <summary>Returns the indentation of lines that are started because the previous one is full, in units.</summary>
    protected virtual float GetLineBreakIndentation() => 0f;

    protected virtual void Build()
    {
        Text = ParseAndReplaceText(Text);
        Words = Text.Split(' ', '\n');
        Clear();
        BeginLine(0f);
        foreach (var word in Words) Add(word);
        if (ShouldAlignCenter) AlignCenter();
    }

    private static float WidthOf(SceneObject thing) => thing.GetInChildren<Renderer>(true)?.Bounds.Size.X ?? 0f;

    private void MeasureSpace()
    {
        var probe = NormalTextPrefab!.Clone(Transform);
        var mesh = probe.GetInChildren<TextMesh>(true)!;
        mesh.Text = "a";
        var letter = WidthOf(probe);
        mesh.Text = "a a";
        WordSpacing = WidthOf(probe) - 2f * letter;
        probe.DestroyNow();
    }

    private void Clear()
    {
        foreach (var picture in TextObjects)
            if (picture.Exists() && picture.Transform.Parent is { } line && _lines.Contains(line)) picture.Transform.SetParent(Transform);
        foreach (var line in _lines) line.SceneObject.DestroyNow();
        _lines.Clear();
        TextMeshes.Clear();
    }

    private void BeginLine(float indentation)
    {
        var line = new SceneObject(FormattableString.Invariant($"Line{-_lines.Count}"), Transform).Transform;
        line.LocalPosition = new Vector3(-Width / 2f, 0f, 0f);
        _lines.Add(line);
        _cursor = 0f;
        _indentation = indentation;
    }

    private void Add(string word)
    {
        if (word.StartsWith('/'))
        {
            BeginLine(0f);
            return;
        }

        if (word.StartsWith('^'))
        {
            word = word[1..];
            _indentation = IndentationInSpaces * WordSpacing;
        }

        // A "#" that names no picture is shown as it stands.
        if (word is ['#', >= '0' and <= '9' and var digit, ..] && digit - '0' < TextObjects.Count) AddPicture(TextObjects[digit - '0']);
        else if (word.StartsWith('@')) AddWord(word[1..], BoldTextPrefab!, BoldTextOffset);
        else AddWord(word, NormalTextPrefab!, Vector3.Zero);
    }

    private void AddPicture(SceneObject picture)
    {
        var width = WidthOf(picture);
        Put(picture, width, new Vector3(width / 2f, TextObjectOffsetY, 0f));
        foreach (var renderer in picture.GetAllInChildren<Renderer>(true)) Clip(renderer, ClippingImageShader);
    }

    private void AddWord(string text, SceneObject template, Vector3 offset)
    {
        var word = template.Clone(_lines[^1]);
        var mesh = word.GetInChildren<TextMesh>(true)!;
        mesh.Text = text;
        mesh.Material!.Color = LetterColor;
        word.Transform.LocalScale = new Vector3(CharacterSize);
        var width = WidthOf(word);
        if (_indentation + _cursor + WordSpacing + width > Width) BeginLine(GetLineBreakIndentation());
        Put(word, width + offset.X, offset);
        Clip(mesh, ClippingTextMeshShader);
        TextMeshes.Add(word);
    }

    private void Put(SceneObject thing, float width, Vector3 offset)
    {
        thing.Transform.SetParent(_lines[^1], false);
        thing.Transform.LocalPosition = new Vector3(_indentation + _cursor, -LineHeight * (_lines.Count - 1), 0f) + offset;
        _cursor += WordSpacing + width;
    }

    private void Clip(Renderer renderer, Shader? shader)
    {
        if (!shader.Exists() || renderer.Material is not { } material) return;
        material.Shader = shader;
        if (ClippingShaderTop.Exists()) material.SetFloat("_PositionTop", ClippingShaderTop.Position.Y);
        if (ClippingShaderBottom.Exists()) material.SetFloat("_PositionBottom", ClippingShaderBottom.Position.Y);
    }

    private void AlignCenter()
    {
        foreach (var line in _lines)
        {
            if (line.SceneObject.GetAllInChildren<Renderer>(true) is not [var first, ..] renderers) continue;
            var bounds = first.Bounds;
            foreach (var renderer in renderers) bounds.Encapsulate(renderer.Bounds);
            line.Position += Vector3.UnitX * (Transform.Position.X - bounds.Center.X);
        }
    }
}

/// <summary>A paragraph in the player's language.</summary>
public sealed partial class LocalizedTextArea : TextArea
{
    [Copied] public string LocalizedKey = "";

    protected override void LoadDefaultText()
    {
        Text = LocalizedTextUtility.GetLocalizedText(LocalizedKey, LocalizedKey) ?? "";
        if (Text.Length > 0) return;
        Text = DefaultText;
        Log.Info($"LocalizedTextArea, LoadDefaultText: \"{Name}\", invalid key \"{LocalizedKey}\", using default text string: \"{DefaultText}\"");
    }
}
