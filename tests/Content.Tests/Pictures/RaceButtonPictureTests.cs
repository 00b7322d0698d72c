namespace Orvel.Content.Tests.Pictures;

public sealed class RaceButtonPictureTests : ContentTest
{
    // Two children drum on them four times a second each. A button that gets darker each time would flash.
    [Theory]
    [InlineData("Widgets/Round", "Race/DriveDown")]
    [InlineData("CarColoured/BlastButton_ENABLED", "CarColoured/BlastButton_DOWN")]
    public void A_button_of_the_race_stays_as_light_while_it_is_pressed(string up, string down)
    {
        Assert.InRange(Light(down) - Light(up), -0.01f, 0.01f);

        static float Light(string path)
        {
            const int Size = 128;
            var picture = SvgPicture.At($"Pictures/{path}").Resized(path, new Vector2(Size)).ToTexture();
            var sum = 0f;
            for (var i = 0; i < Size * Size; i++) sum += picture.GetPixel(i % Size, i / Size).Luminance();
            return sum / (Size * Size);
        }
    }
}
