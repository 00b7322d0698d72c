using Orvel.Racing.Menu;

namespace Orvel.Content.Worlds;

/// <summary>The camera of the show and the views that it goes through. What matters stands in the middle band, between a title and a row of buttons.</summary>
internal static class ShowViews
{
    public static Camera Add(Transform parent, List<Transform> cars)
    {
        var focus = new SceneObject("Focus", parent).Add<ShowFocus>();
        focus.Targets = cars;
        var middle = new SceneObject("Middle of the track", parent).Add<Turntable>();
        middle.Transform.Position = new Vector3(0f, 1f, 0.4f);
        (middle.Heading, middle.Reach, middle.Period) = (0f, 26f, 50f);
        var views = new SceneObject("Views", parent).Add<ShowCameras>();
        views.Shots =
        [
            Beside("Ahead", views.Transform, focus.Transform, new Vector3(1.1f, 0.8f, 2.5f)),
            Over("Stadium", views.Transform, middle.Transform),
            Beside("Behind", views.Transform, focus.Transform, new Vector3(0.8f, 1.1f, -2.6f)),
            Over("Stadium again", views.Transform, middle.Transform),
        ];
        return AddCamera(parent);
    }

    private static Camera AddCamera(Transform parent)
    {
        var camera = new SceneObject("World camera", parent).Add<Camera>();
        (camera.Depth, camera.Clear, camera.Near, camera.Far, camera.CullingMask) = (5f, CameraClear.Sky, 0.1f, 90f, 1 << WorldLayer.Index);
        camera.SceneObject.Add<RigDriver>();
        return camera;
    }

    private static VirtualCamera Beside(string name, Transform parent, Transform focus, Vector3 offset)
    {
        var view = AddView(name, parent, focus, 48f);
        view.Follow = focus;
        var follow = view.SceneObject.Add<RigFollow>();
        (follow.FollowOffset, follow.Damping, follow.TurnDamping) = (offset, new Vector3(0.5f), 2.5f);
        return view;
    }

    private static VirtualCamera Over(string name, Transform parent, Transform middle)
    {
        var view = AddView(name, parent, middle, 44f);
        view.Follow = middle;
        var follow = view.SceneObject.Add<RigFollow>();
        (follow.FollowOffset, follow.Binding, follow.Damping, follow.TurnDamping) = (new Vector3(0f, 3.4f, -8.6f), RigBinding.Target, Vector3.Zero, 0f);
        return view;
    }

    private static VirtualCamera AddView(string name, Transform parent, Transform lookAt, float fieldOfView)
    {
        var view = new SceneObject(name, parent).Add<VirtualCamera>();
        (view.LookAt, view.FieldOfView, view.BlendTime, view.AimDamping) = (lookAt, fieldOfView, 3f, 0.4f);
        view.StandbyUpdate = StandbyUpdate.Always;
        return view;
    }
}
