namespace Orvel.Gameplay.Tracks;

/// <summary>Sizes, colours and the preview camera of tools for paths. No track depends on them.</summary>
public sealed class TrackToolSettings
{
    public float BezierHandleSize = 0.1f;
    public float NormalHandleSize = 1f;
    public Color NormalLabelColour = Color.Green;
    public int NormalLabelFontSize = 16;
    public Color BezierLabelColour = Color.White;
    public int BezierLabelFontSize = 16;
    public Vector3 PathFollowerTargetOffset;
    public Vector3 PathFollowerLookAt;
    public float PathFollowerSpeed = 1f;
    public float PathFollowerStartEndDistance = 1f;
    public float PathFollowerFov = 60f;
}
