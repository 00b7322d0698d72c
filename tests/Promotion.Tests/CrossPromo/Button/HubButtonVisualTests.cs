using System.Linq;
using Orvel.CrossPromo;
using static Orvel.CrossPromo.OrvelNetworkHubButtonUIAnchorScale;

namespace Orvel.Framework.Tests.CrossPromo.Button;

public sealed class HubButtonVisualTests : EngineTest
{
    [Theory]
    [InlineData("10,0", -450f, -300f, -250f)]
    [InlineData(" 1e1 , 50 ", -450f, -150f, -250f)]
    [InlineData("10", -500f, -300f, -200f)]
    [InlineData("left,NaN", -500f, -300f, -200f)]
    public void The_offset_moves_the_button_inwards_and_lengthens_its_slide(string offset, float x, float y, float slide)
    {
        var button = new SceneObject("Button").Add<OrvelNetworkHubButton>();
        var panel = button.m_OrvelNetworkHubButtonUIPanel = button.SceneObject.Add<OrvelNetworkHubButtonUIPanel>();
        button.Transform.LocalPosition = new Vector3(-500f, -300f, 0f);
        panel.HiddenPositionDiff = new Vector3(-200f, 7f, 0f);
        button.InitializeButton(new() { ButtonOffsetPercentage = offset }, "Menu");
        Assert.Equal((new Vector3(x, y, 0f), new Vector3(slide, 0f, 0f)), (button.Transform.LocalPosition, panel.HiddenPositionDiff));
    }

    [Fact]
    public void The_flash_rises_for_half_a_second_and_asks_for_the_next_icon_near_its_peak()
    {
        var button = new SceneObject("Button").Add<OrvelNetworkHubButton>();
        var sparkle = button.SceneObject.Add<OrvelNetworkHubButtonUISparkle>();
        var material = (sparkle.m_Renderer = button.SceneObject.Add<MeshRenderer>()).Material = new Material(Shader.Find("Engine/Sprite")!);
        List<float> asked = [];
        button.Service.HubButtonStatusChanged = _ => asked.Add(material.GetFloat("_FlashAmount"));
        sparkle.StartEffect();
        Frames(21);
        Assert.Empty(asked);
        Frames(10);
        Assert.Equal((0.616f, 0.7f, 0f), (MathF.Round(asked[0], 3), asked[^1], material.GetFloat("_FlashAmount")));
    }

    [Theory]
    [InlineData(eScreenPosition.BOTTOM_LEFT, 60f, 40f)]
    [InlineData(eScreenPosition.TOP_RIGHT, -60f, -40f)]
    [InlineData(eScreenPosition.LEFT_EDGE, 60f, 0f)]
    [InlineData(eScreenPosition.TOP_EDGE, 0f, -40f)]
    public void An_anchored_button_reaches_inwards(eScreenPosition corner, float x, float y)
    {
        var container = new SceneObject("Container");
        container.SetActive(false);
        var anchor = container.Add<OrvelNetworkHubButtonUIAnchorScale>();
        var button = new SceneObject("Button", container.Transform).Transform;
        anchor.m_ScreenPosition = corner;
        anchor.m_OrvelNetworkHubButtonContainer = container.Transform;
        anchor.m_OrvelNetworkHubButtonTransform = button;
        button.LocalScale = new Vector3(120f, 80f, 1f);
        container.SetActive(true);
        Assert.Equal(new Vector3(x, y, 0f), container.Transform.LocalPosition);
    }

    [Fact]
    public void Resampling_blends_the_nearest_pixel_with_the_filtered_one()
    {
        var stripes = Texture2D.Filled(Color.Black, 4, 2);
        for (var i = 0; i < 4; i++) stripes.SetPixel(2 + i % 2, i / 2, Color.White);
        var same = new BicubicTexture2DProcessor { Size = new Vector2(4f, 2f) }.Process(stripes);
        Assert.Equal([0f, 0f, 0.75f, 1f], Enumerable.Range(0, 4).Select(x => MathF.Round(same.GetPixel(x, 1).R, 2)));
        var large = BicubicTexture2DProcessor.SampleBicubic(stripes, new Vector2(16.9f, 6f));
        Assert.Equal((16, 6, Color.Black, Color.White), (large.Width, large.Height, large.GetPixel(0, 5), large.GetPixel(15, 0)));
    }
}
