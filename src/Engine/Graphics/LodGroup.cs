namespace Orvel.Engine;

/// <summary>Renderers that show a thing while it is at least so high in the picture.</summary>
/// <param name="ScreenHeight">The part of the view's height, 0 to 1, from which the level is good enough.</param>
public readonly record struct LodLevel(float ScreenHeight, Renderer[] Renderers);

/// <summary>Shows a thing in finer or coarser versions, by how large each camera sees it; smaller than its last level it is left out.</summary>
public sealed partial class LodGroup : Behaviour
{
    private float _size = 1f;

    /// <summary>The levels from the finest to the coarsest.</summary>
    public IReadOnlyList<LodLevel> Levels { get; private set; } = [];

    /// <summary>Takes renderers under its care and switches them on; each camera then sees those of one level.</summary>
    public void SetLevels(IReadOnlyList<LodLevel> levels)
    {
        Release();
        Levels = levels;
        for (var level = 0; level < levels.Count; level++)
            foreach (var renderer in levels[level].Renderers)
            {
                (renderer.LodGroup, renderer.LodLevel, renderer.Enabled) = (this, level, true);
                _size = MathF.Max(_size, renderer.Bounds.Size.Length() * 0.6f);
            }
    }

    protected override void OnDestroy() => Release();

    /// <summary>The level for a camera; −1 when the thing is too small to be seen.</summary>
    internal int LevelFor(Camera camera)
    {
        var height = camera.IsOrthographic
            ? camera.OrthographicSize * 2f
            : 2f * MathF.Tan(camera.FieldOfView * 0.5f * Numbers.DegreesToRadians) * Vector3.Distance(camera.Transform.Position, Transform.Position);
        for (var level = 0; level < Levels.Count; level++)
            if (_size >= height * Levels[level].ScreenHeight) return level;
        return -1;
    }

    private void Release()
    {
        _size = 0f;
        foreach (var level in Levels)
            foreach (var renderer in level.Renderers)
                if (renderer.LodGroup == this) renderer.LodGroup = null;
    }
}
