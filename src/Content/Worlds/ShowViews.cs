using Orvel.Racing.Menu;

namespace Orvel.Content.Worlds;

/// <summary>
/// The camera of the show and the views that it goes through. What matters stands in the middle band, between a title and a row of buttons.
/// All near views stand inside the track, so that nothing comes between the camera and the cars, and the crowd is behind them.
/// </summary>
internal static class ShowViews
{
    private const float BlendTime = 3.5f;

    public static Camera Add(Transform parent, List<Transform> cars)
    {
        var focus = AddFocus("Focus", parent, 0.35f, cars);
        var middle = new SceneObject("Middle of the track", parent).Add<Turntable>();
        middle.Transform.Position = new Vector3(0f, 0.6f, 0f);
        (middle.Heading, middle.Reach, middle.Period) = (68f, 16f, 46f);
        focus.Get<ShowFocus>()!.Lift = -0.12f;
        var gaze = AddFocus("Gaze", parent, 1.2f, [focus, focus, middle.Transform]);
        var views = new SceneObject("Views", parent).Add<ShowCameras>();
        views.Shots =
        [
            new() { View = Beside("Faces", views.Transform, focus, new Vector3(2.0f, 0.72f, 1.35f)), Seconds = 22f },
            new() { View = Over("Stadium", views.Transform, middle.Transform, gaze), Seconds = 9f },
            new() { View = Beside("Backs", views.Transform, focus, new Vector3(2.0f, 0.85f, -1.2f)), Seconds = 16f },
        ];
        return AddCamera(parent);
    }

    private static Transform AddFocus(string name, Transform parent, float calm, List<Transform> targets)
    {
        var focus = new SceneObject(name, parent).Add<ShowFocus>();
        (focus.Targets, focus.Calm) = (targets, calm);
        return focus.Transform;
    }

    private static Camera AddCamera(Transform parent)
    {
        var camera = new SceneObject("World camera", parent).Add<Camera>();
        // The sky covers all that was there.
        (camera.Depth, camera.Clear, camera.Near, camera.Far, camera.CullingMask) = (5f, CameraClear.Depth, 0.1f, 90f, 1 << WorldLayer.Index);
        camera.SceneObject.Add<RigDriver>();
        return camera;
    }

    private static VirtualCamera Beside(string name, Transform parent, Transform focus, Vector3 offset)
    {
        var view = AddView(name, parent, focus, 39f);
        view.Follow = focus;
        var follow = view.SceneObject.Add<ShowFollow>();
        (follow.FollowOffset, follow.Damping, follow.TurnDamping) = (offset, new Vector3(0.5f), 2.5f);
        return view;
    }

    private static VirtualCamera Over(string name, Transform parent, Transform middle, Transform gaze)
    {
        var view = AddView(name, parent, gaze, 36f);
        view.Follow = middle;
        var follow = view.SceneObject.Add<RigFollow>();
        (follow.FollowOffset, follow.Binding, follow.Damping, follow.TurnDamping) = (new Vector3(0f, 2.3f, -9f), RigBinding.Target, Vector3.Zero, 0f);
        return view;
    }

    private static VirtualCamera AddView(string name, Transform parent, Transform lookAt, float fieldOfView)
    {
        var view = new SceneObject(name, parent).Add<VirtualCamera>();
        (view.LookAt, view.FieldOfView, view.BlendTime, view.AimDamping) = (lookAt, fieldOfView, BlendTime, 0.3f);
        view.StandbyUpdate = StandbyUpdate.Always;
        return view;
    }
}
