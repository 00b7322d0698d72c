using Orvel.Cameras;

namespace Orvel.SystemUi;

/// <summary>The size of the screen in units of the interface camera. Measured on each access, because the window can change.</summary>
public static class ScreenUtility
{
    public static float ScreenHeight => UpdateDimensions().Y;

    public static float ScreenWidth => UpdateDimensions().X;

    public static float HalfScreenHeight => ScreenHeight / 2f;

    public static float HalfScreenWidth => ScreenWidth / 2f;

    public static bool IsPointOnScreen(Vector3 point, float edgeBuffer = 0f) =>
        MathF.Abs(point.X) <= HalfScreenWidth + edgeBuffer && MathF.Abs(point.Y) <= HalfScreenHeight + edgeBuffer;

    /// <summary>Width and height as they are now.</summary>
    public static Vector2 UpdateDimensions() =>
        CameraManager.Instance.GUICamera is { } camera ? new Vector2(camera.Aspect, 1f) * (camera.OrthographicSize * 2f) : Vector2.Zero;
}
