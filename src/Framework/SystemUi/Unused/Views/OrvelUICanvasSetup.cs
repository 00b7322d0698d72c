using Orvel.Cameras;
using Orvel.Engine.UI;

namespace Orvel.SystemUi;

/// <summary>Lets the canvas of its object fill the view of one of the shared cameras.</summary>
[Needs(typeof(Canvas))]
public sealed partial class OrvelUICanvasSetup : Behaviour
{
    public enum CameraTypes
    {
        Main = 0,
        GUI = 1,
    }

    [Copied] public CameraTypes _cameraToAttachTo;

    protected override void OnEnable()
    {
        var canvas = Get<Canvas>()!;
        canvas.RenderMode = RenderMode.ScreenSpaceCamera;
        canvas.RenderCamera = _cameraToAttachTo == CameraTypes.GUI ? CameraManager.Instance.GUICamera : CameraManager.Instance.MainCamera;
    }
}
