using Orvel.Cameras;

namespace Orvel.UI.Components.Scaling;

/// <summary>Sizes an object, once, by how much wider the interface is than the screen that it was made for.</summary>
public sealed partial class ScaleToAspectRatio : Component
{
    /// <summary>The screen that the object was made for, in any unit.</summary>
    [Copied] public Vector2 _defaultResolution = new(1024f, 768f);

    protected override void OnCreate()
    {
        if (CameraManager.Instance.GUICamera is { } camera)
            Transform.LocalScale *= 1f - (_defaultResolution.X / _defaultResolution.Y - camera.Aspect);
    }
}
