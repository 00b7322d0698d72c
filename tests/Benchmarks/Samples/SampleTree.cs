namespace Orvel.Benchmarks;

/// <summary>A template such as the game clones all day: 60 objects with 120 components that refer to each other.</summary>
internal static class SampleTree
{
    private const int Objects = 60;

    public static SceneObject Build()
    {
        var root = new SceneObject("Piece");
        Fill(root, root, 0);
        var above = root;
        for (var i = 1; i < Objects; i++)
        {
            var part = new SceneObject("Part", (i % 6 == 0 ? root : above).Transform);
            Fill(part, above, i);
            above = part;
        }

        return root;
    }

    private static void Fill(SceneObject part, SceneObject above, int index)
    {
        var shape = part.Add<SampleShape>();
        shape.Above = above;
        if (index % 6 == 0)
        {
            var show = part.Add<SampleShow>();
            for (var i = 0; i < 4; i++) show.Steps.Add(new SampleStep { Target = shape, Seconds = i });
            return;
        }

        var look = part.Add<SampleLook>();
        look.Shape = shape;
        look.Others = [shape, above.Get<SampleShape>()!];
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
    [Copied] public float Speed = 1f;
    private Vector3 _size;

    protected override void OnCreate() => _size = Shape!.Size * Speed;

    protected override void OnFrame() => _size *= 0.5f;
}

internal sealed partial class SampleShow : Behaviour
{
    [Copied] public List<SampleStep> Steps = [];
}

[Record]
internal sealed partial class SampleStep
{
    public SampleShape? Target;
    public float Seconds;
}
