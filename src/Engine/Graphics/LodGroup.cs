namespace Orvel.Engine;

/// <summary>Renderers that show a thing while it is at least so high in the picture.</summary>
[Record]
public sealed partial class LodLevel()
{
    /// <summary>The part of the view's height, 0 to 1, from which the level is good enough.</summary>
    public float ScreenHeight;

    public Renderer[] Renderers = [];

    public LodLevel(float screenHeight, Renderer[] renderers) : this()
    {
        ScreenHeight = screenHeight;
        Renderers = renderers;
    }
}

/// <summary>Shows a thing in finer or coarser versions, by how large each camera sees it; smaller than its last level it is left out.</summary>
public sealed partial class LodGroup : Behaviour
{
    /// <summary>The thing counts as so large at least, in units; otherwise its largest renderer decides.</summary>
    [Copied] public float LeastSize;

    [Copied] private float _size = 1f;
    [Copied] private LodLevel[] _levels = [];

    /// <summary>The levels from the finest to the coarsest.</summary>
    public IReadOnlyList<LodLevel> Levels => _levels;

    /// <summary>
    /// Takes renderers under its care and, unless told not to, switches them on; each camera then sees those of one level. One may be in several.
    /// </summary>
    public void SetLevels(IReadOnlyList<LodLevel> levels, bool switchOn = true)
    {
        Release();
        _levels = [.. levels];
        Adopt();
        Measure();
        foreach (var level in _levels)
            foreach (var renderer in level.Renderers) renderer.Enabled |= switchOn;
    }

    /// <summary>Finds anew how large the thing is, after its renderers have changed.</summary>
    public void Measure()
    {
        _size = LeastSize;
        foreach (var level in _levels)
            foreach (var renderer in level.Renderers)
                if (renderer.Exists()) _size = MathF.Max(_size, renderer.Bounds.Size.Length() * 0.6f);
    }

    protected override void OnCreate() => Adopt();

    protected override void OnDestroy() => Release();

    /// <summary>The level for a camera; −1 when the thing is too small to be seen.</summary>
    internal int LevelFor(Camera camera)
    {
        var height = camera.IsOrthographic
            ? camera.OrthographicSize * 2f
            : 2f * MathF.Tan(camera.FieldOfView * 0.5f * Numbers.DegreesToRadians) * Vector3.Distance(camera.Transform.Position, Transform.Position);
        for (var level = 0; level < _levels.Length; level++)
            if (_size >= height * _levels[level].ScreenHeight) return Math.Min(level + camera.CoarserLevels, _levels.Length - 1);
        return -1;
    }

    private void Adopt()
    {
        for (var level = 0; level < _levels.Length; level++)
            foreach (var renderer in _levels[level].Renderers)
            {
                renderer.LodLevels = (renderer.LodGroup == this ? renderer.LodLevels : 0) | 1 << level;
                renderer.LodGroup = this;
            }
    }

    private void Release()
    {
        foreach (var level in _levels)
            foreach (var renderer in level.Renderers)
                if (renderer.LodGroup == this) renderer.LodGroup = null;
    }
}
