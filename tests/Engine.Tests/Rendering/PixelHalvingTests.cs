namespace Orvel.Engine.Tests.Rendering;

public sealed class PixelHalvingTests
{
    [Theory]
    [InlineData(2, 2, new uint[] { 0xFF000010, 0xFF00FF20, 0xFFFF0030, 0xFFFF0040 }, new uint[] { 0xFF804028 })]
    [InlineData(5, 1, new uint[] { 2, 4, 99, 6, 8 }, new uint[] { 3, 7 })]
    [InlineData(1, 4, new uint[] { 2, 4, 6, 8 }, new uint[] { 3, 7 })]
    public void Each_channel_is_averaged_by_itself_and_the_edges_stay(int width, int height, uint[] pixels, uint[] expected)
    {
        var (across, up) = PixelHalving.Halve(pixels, width, height, pixels);
        Assert.Equal(expected, pixels[..(across * up)]);
    }
}
