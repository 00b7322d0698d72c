using Orvel.Colors;

namespace Orvel.Framework.Tests.UiToolkit;

public sealed class ColourRampTests : EngineTest
{
    [Fact]
    public void A_ramp_is_painted_from_its_colours_in_each_row()
    {
        var ramp = new ColorRampResource { Gradient = new Gradient(new(1f, Color.White), new(0f, Color.Black)), Width = 4, Height = 3 };
        var texture = ramp.GetTexture()!;
        for (var x = 0; x < 4; x++)
            for (var y = 0; y < 3; y++) Assert.Equal(x / 4f, texture.GetPixel(x, y).R, 0.003f);
        Assert.Same(texture, ramp.Texture);
        ramp.Width = 8;
        Assert.Equal(8, ramp.Texture!.Width);
        ramp.Gradient = null;
        Assert.Null(ramp.Texture);
    }

    [Fact]
    public void A_renderer_wears_the_ramp_while_it_is_enabled()
    {
        var renderer = new SceneObject("Car").Add<MeshRenderer>();
        var paint = renderer.SharedMaterial = new Material(Shader.Find("Engine/Sprite")!);
        renderer.SceneObject.SetActive(false);
        var ramp = renderer.SceneObject.Add<DynamicColorRamp>();
        ramp.Resource = new ColorRampResource { Gradient = new Gradient(new GradientKey(0f, Color.Red)) };
        ramp._texturePropertyName = "_MainTex";
        renderer.SceneObject.SetActive(true);
        Assert.Equal(Color.Red, ((Texture2D)renderer.SharedMaterial.MainTexture!).GetPixel(0, 0));
        ramp.Enabled = false;
        Assert.Same(paint, renderer.SharedMaterial);
        Assert.Null(paint.MainTexture);
    }
}
