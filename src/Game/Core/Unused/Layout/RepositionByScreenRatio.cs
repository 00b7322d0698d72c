using Orvel.Cameras;

namespace Orvel.Racing.Core;

/// <summary>Moves its object once, if there is a position for exactly this aspect ratio.</summary>
public sealed partial class RepositionByScreenRatio : Component
{
    private const float EPSILON = 0.001f;

    /// <summary>The first matching entry is used.</summary>
    [Copied] public RepositionData[] m_RepositionData = [];

    protected override void OnCreate()
    {
        if (CameraManager.Instance.GUICamera is not { } camera) return;
        var index = Array.FindIndex(m_RepositionData, entry => MathF.Abs(entry.ScreenRatio - camera.Aspect) < EPSILON);
        if (index >= 0) Transform.LocalPosition = m_RepositionData[index].LocalPosition;
    }

    public readonly record struct RepositionData(Vector3 LocalPosition, float ScreenRatio);
}
