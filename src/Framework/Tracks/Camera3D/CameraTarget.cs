namespace Orvel.Gameplay.Tracks.Camera3D;

/// <summary>A viewpoint: where the camera stands and what it looks at.</summary>
[Record]
public sealed partial class CameraTarget
{
    public SceneObject TargetPosition = null!;
    public SceneObject TargetLookAt = null!;
}
