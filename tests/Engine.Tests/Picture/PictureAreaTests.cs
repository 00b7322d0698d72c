namespace Orvel.Engine.Tests.Picture;

public class PictureAreaTests
{
    [Theory]
    [InlineData(1280, 720, 0, 0, 1280, 720)]
    [InlineData(1920, 1200, 0, 60, 1920, 1080)]
    [InlineData(2560, 1080, 320, 0, 1920, 1080)]
    [InlineData(1, 1, 0, 0, 1, 1)]
    public void ThePictureKeepsItsShapeAndLeavesBars(int width, int height, int x, int y, int pictureWidth, int pictureHeight) =>
        Assert.Equal(new PictureArea(x, y, pictureWidth, pictureHeight), PictureArea.Fit(width, height));

    [Fact]
    public void PointsOfTheWindowAreToldFromThePicturesLowerLeft()
    {
        var area = PictureArea.Fit(1920, 1200);
        Assert.Equal(new Vector2(10f, 0f), area.FromWindow(new Vector2(10f, 1140f), 1200));
        Assert.Equal(new Vector2(0f, 1080f), area.FromWindow(new Vector2(0f, 60f), 1200));
    }
}
