namespace Orvel.Racing.Races;

/// <summary>Takes the picture of the start that the finish line of an open track shows, because driving into it leads there.</summary>
internal static class StartViewShot
{
    public const float SCREEN_SHOT_FOV = 30f;

    private const float Aspect = 4f / 3f;

    /// <summary>Half the length of the start piece, in tiles.</summary>
    private const float HalfStart = 1.5f;

    public static void Take(RacingModeCameraController controller, GridObjectManager board)
    {
        var start = board.GetStartPiece();
        var anchor = start?.GetGridObjectComponent<RaceStartTrackPieceComponent>()?.m_ScreenShotAnchor;
        var screen = board.GetFinishLine()?.GetGridObjectComponent<FinishLineComponent>()?.GetRenderTexture();
        if (!anchor.Exists() || !screen.Exists()) return;
        var camera = controller.m_MainCamera;
        var before = (camera.FieldOfView, camera.Viewport, camera.TargetTexture, camera.Near);
        controller.m_RigDriver.Enabled = false;
        camera.FieldOfView = SCREEN_SHOT_FOV;
        camera.Viewport = Rect.Unit;
        camera.TargetTexture = screen;
        camera.Aspect = Aspect;
        camera.Transform.SetPositionAndRotation(anchor.Position, anchor.Rotation);
        // Cuts away what stands behind the start. On a circle that isn't quite closed, the finish line itself would fill the picture.
        camera.Near = Vector3.Dot(start!.Transform.Position - anchor.Position, anchor.Forward) - HalfStart;
        camera.Render();
        (camera.FieldOfView, camera.Viewport, camera.TargetTexture, camera.Near) = before;
        camera.ResetAspect();
        controller.m_RigDriver.Enabled = true;
    }
}
