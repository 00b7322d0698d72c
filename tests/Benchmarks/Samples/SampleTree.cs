namespace Orvel.Benchmarks;

/// <summary>A template such as the game clones all day: 60 objects with 120 components that refer to each other.</summary>
internal static class SampleTree
{
    public const int Objects = 60;

    public static SceneObject Build()
    {
        var root = new SceneObject("Piece");
        Fill(root, root);
        var above = root;
        for (var i = 1; i < Objects; i++)
        {
            var part = new SceneObject("Part", (i % 6 == 0 ? root : above).Transform);
            Fill(part, above);
            above = part;
        }

        return root;
    }

    private static void Fill(SceneObject part, SceneObject above)
    {
        var shape = part.Add<SampleShape>();
        shape.Above = above;
        var look = part.Add<SampleLook>();
        look.Shape = shape;
        look.Others = [shape, above.Get<SampleShape>()!];
        look.Steps = [new SampleStep { Target = shape, Seconds = 1f }];
    }
}

internal sealed partial class SampleShape : Component
{
    [Copied] public SceneObject? Above;
    [Copied] public Vector3 Size = Vector3.One;
    [Copied] public string Label = "";
}

internal sealed partial class SampleLook : Behaviour
{
    [Copied] public SampleShape? Shape;
    [Copied] public SampleShape[] Others = [];
    [Copied] public List<SampleStep> Steps = [];
    [Copied] public float Speed = 1f;
    private Vector3 _size;

    protected override void OnCreate() => _size = Shape!.Size * Speed;

    protected override void OnFrame() => _size *= 0.5f;
}

[Record]
internal sealed partial class SampleStep
{
    public SampleShape? Target;
    public float Seconds;
}
