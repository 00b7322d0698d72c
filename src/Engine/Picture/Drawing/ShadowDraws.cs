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
            if (renderer.TakeMesh() is not { IsDestroyed: false } mesh) continue;
            var matrix = renderer.TakeMatrix();
            if (!frustum.Sees(renderer.LocalBounds.Transformed(matrix))) continue;
            renderer.ShadowGroup = _groups.Add(renderer.ShadowGroup, new DrawLook(mesh, -1, null, false, false), matrix);
        }
    }

    private static bool IsSolid(Renderer renderer) => renderer.SharedMaterial is { IsDestroyed: false, RenderQueue: < CameraDraws.FirstSheerQueue };
}
