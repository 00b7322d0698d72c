namespace Orvel.Cameras;

/// <summary>Draws a camera above all registered ones, from each time it is enabled.</summary>
public sealed partial class DepthModifier : Behaviour
{
    /// <summary>The camera; this object's own when left empty.</summary>
    [Copied] public Camera? _camera;

    protected override void OnCreate() => _camera ??= Get<Camera>();

    protected override void OnEnable()
    {
        var highest = float.NegativeInfinity;
        foreach (var key in CameraManager.Instance.RegisteredKeys)
            if (CameraManager.Instance[key] is { } camera) highest = MathF.Max(highest, camera.Depth);
        if (_camera.Exists() && highest > float.NegativeInfinity) _camera.Depth = highest + 1f;
    }
}
