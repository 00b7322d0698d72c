using Orvel.Cameras;
using Orvel.TouchInput;

namespace Orvel.Content.Tests.Templates;

public sealed class CameraTemplateTests : ContentTest
{
    [Fact]
    public void The_interface_camera_shows_768_units_and_sees_fingers()
    {
        var gui = CameraManager.Instance.GUICamera!;
        CameraManager.Instance.CameraSetup!.RefreshCamerasForScene("MAIN_MENU");
        Frames(1);
        Assert.True(Vector3.Distance(new Vector3(768f * 8f / 9f, 384f, 0f), gui.ScreenToWorld(new Vector3(1280f, 720f, 500f))) < 0.01f);
        Assert.True(TouchManager.Instance.HasCamera(gui));
        Assert.Equal(Camera.Main, CameraManager.Instance.MainCamera);
        Assert.Empty(Problems);
    }
}
