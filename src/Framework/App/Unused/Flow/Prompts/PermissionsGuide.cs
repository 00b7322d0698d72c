using Orvel.Cameras;
using Orvel.Permissions;

namespace Orvel.Flow.Prompts;

/// <summary>Surrounds the system's dialog for the camera permission with explanations, and points at the button that grants it.</summary>
public partial class PermissionsGuide : View
{
    /// <summary>The arrow that points at the button. Optional.</summary>
    [Copied] public SceneObject? Arrow;

    /// <summary>The area above the system's dialog.</summary>
    [Copied] public BoxCollider? TopText;

    /// <summary>The area to the left of the dialog.</summary>
    [Copied] public BoxCollider? LeftText;

    /// <summary>The area to the right of the dialog.</summary>
    [Copied] public BoxCollider? RightText;

    /// <summary>The area below the dialog.</summary>
    [Copied] public BoxCollider? BottomText;

    public override void OnViewLoaded(Dictionary<string, object?>? parameters)
    {
        base.OnViewLoaded(parameters);
        if (Permissions.Permissions.GetDeviceStatus(PermissionMediaType.Camera) != PermissionStatusType.Unknown) OnPermissionsComplete();
        else Request(PermissionMediaType.Camera);
    }

    protected virtual void RequestMicPermission() => Request(PermissionMediaType.Mic);

    /// <summary>The system calls it by name when the player has answered.</summary>
    protected virtual void OnPermissionsComplete() => FlowManager.Instance.TriggerAction("CLOSE");

    protected override void OnCreate()
    {
        base.OnCreate();
        if (CameraManager.Instance.GUICamera is { } camera) Arrange(camera);
        if (FlowManager.IsInstanceNull) OnViewLoaded([]);
    }

    private static void Place(BoxCollider? box, float x, float y, float width, float height)
    {
        if (!box.Exists()) return;
        box.Transform.Position = new Vector3(x, y, box.Transform.Position.Z);
        box.Size = new Vector3(MathF.Abs(width), MathF.Abs(height), 1f);
    }

    private void Arrange(Camera camera)
    {
        var window = Permissions.Permissions.NativePopupBounds;
        var least = camera.ViewportToWorld(Vector3.Zero);
        var most = camera.ViewportToWorld(Vector3.One);
        Place(TopText, 0f, (most.Y + window.Max.Y) / 2f, most.X - least.X, most.Y - window.Max.Y);
        Place(LeftText, (least.X + window.Min.X) / 2f, 0f, window.Min.X - least.X, window.Size.Y);
        Place(RightText, (most.X + window.Max.X) / 2f, 0f, most.X - window.Max.X, window.Size.Y);
        Place(BottomText, 0f, (least.Y + window.Min.Y) / 2f, most.X - least.X, window.Min.Y - least.Y);
        if (Arrow.Exists()) Point(Arrow.Transform);
    }

    private static void Point(Transform arrow)
    {
        var button = Permissions.Permissions.NativeOkButtonBounds;
        arrow.Position = new Vector3(button.Min.X - 20f, button.Min.Y - 40f, arrow.Position.Z);
        arrow.Up = button.Center with { Z = arrow.Position.Z } - arrow.Position;
    }

    private void Request(PermissionMediaType mediaType) =>
        Permissions.Permissions.RequestPermission(mediaType, Name, nameof(OnPermissionsComplete));
}
