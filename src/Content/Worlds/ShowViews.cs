namespace Orvel.Content.Worlds;

/// <summary>
/// The camera of the show and the views that it goes through. In all of them the cars fill a sixth of the picture's height, between a title and a row of
/// buttons, and the camera stands inside the track, so that nothing comes between it and the cars, and the crowd is behind them.
/// </summary>
internal static class ShowViews
{
    private const float BlendTime = 3.5f;

    public static Camera Add(Transform parent, List<Transform> cars, Transform loop)
    {
        var focus = new SceneObject("Focus", parent).Add<ShowFocus>();
        focus.Targets = cars;
        var views = new SceneObject("Views", parent).Add<ShowCameras>();
        views.Shots =
        [
            new() { View = AddView("Faces", views.Transform, focus.Transform, new Vector3(1.05f, 0.38f, -2.15f), 38f), Seconds = 18f },
            new() { View = AddView("Sides", views.Transform, focus.Transform, new Vector3(0.2f, 0.28f, -2.4f), 38f), Seconds = 12f },
            new() { View = AddView("Backs", views.Transform, focus.Transform, new Vector3(-1.1f, 0.45f, -2.1f), 38f), Seconds = 14f },
        ];
        foreach (var shot in views.Shots) shot.View!.Get<ShowFollow>()!.Tall = loop;
        return AddCamera(parent);
    }

    private static Camera AddCamera(Transform parent)
    {
        var camera = new SceneObject("World camera", parent).Add<Camera>();
        // The sky covers all that was there.
        (camera.Depth, camera.Clear, camera.Near, camera.Far, camera.CullingMask) = (5f, CameraClear.Depth, 0.1f, 90f, 1 << WorldLayer.Index);
        camera.SceneObject.Add<RigDriver>();
        return camera;
    }

    private static VirtualCamera AddView(string name, Transform parent, Transform focus, Vector3 offset, float fieldOfView)
    {
        var view = new SceneObject(name, parent).Add<VirtualCamera>();
        (view.Follow, view.LookAt, view.FieldOfView) = (focus, focus, fieldOfView);
        (view.BlendTime, view.AimDamping, view.StandbyUpdate) = (BlendTime, 0.08f, StandbyUpdate.Always);
        var follow = view.SceneObject.Add<ShowFollow>();
        (follow.FollowOffset, follow.Damping, follow.TurnDamping) = (offset, new Vector3(0.25f, 0.4f, 0.25f), 0.3f);
        return view;
    }
}
