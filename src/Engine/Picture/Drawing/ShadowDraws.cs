namespace Orvel.Engine;

/// <summary>Finds what throws shadows into a camera's view, gathered by mesh.</summary>
internal sealed class ShadowDraws
{
    private readonly DrawGroups _groups = new();

    public List<DrawGroup> Groups => _groups.Filled;

    public void Find(Camera camera, SunLight sun, in ShadowView view, ReadOnlySpan<Renderer> renderers)
    {
        _groups.Begin();
        var frustum = new Frustum(view.Matrix);
        var mask = camera.CullingMask & sun.CullingMask;
        foreach (var renderer in renderers)
        {
            if (!renderer.CastsShadow || (mask & 1 << renderer.SceneObject.Layer) == 0 || !IsSolid(renderer)) continue;
            if (!renderer.Look()) continue;
            ref readonly var sight = ref renderer.Sight;
            if (!frustum.Sees(sight.Bounds) || !renderer.IsLevelFor(camera)) continue;
            if (renderer.ShadowGroup is not { } group || !group.Fits(sight.Mesh!, null, false, false))
                renderer.ShadowGroup = group = _groups.Find(new DrawLook(sight.Mesh!, -1, null, false, false));
            _groups.Add(group, sight.Place);
        }
    }

    private static bool IsSolid(Renderer renderer) => renderer.SharedMaterial is { IsDestroyed: false, RenderQueue: < CameraDraws.FirstSheerQueue };
}
