using Orvel.Extensions;

namespace Orvel.Framework.Tests.Foundation;

public sealed class NameConversionTests
{
    [Theory]
    [InlineData("MainMenu", "MAIN_MENU")]
    [InlineData("Level2", "LEVEL_2")]
    [InlineData("Level22", "LEVEL_22")]
    [InlineData("ABC", "A_B_C")]
    [InlineData("my_name", "MY__NAME")]
    [InlineData("2D", "2D")]
    [InlineData("", "")]
    public void An_asset_name_becomes_an_enumeration_name(string name, string expected) => Assert.Equal(expected, name.AssetNameToEnum());

    [Theory]
    [InlineData("MAIN_MENU", "MainMenu")]
    [InlineData("LEVEL_2", "Level2")]
    [InlineData("A__B", "AB")]
    [InlineData("_", "")]
    public void An_enumeration_name_becomes_an_asset_name(string name, string expected) => Assert.Equal(expected, name.EnumToAssetName());

    [Theory]
    [InlineData("MainMenu", ' ', "Main Menu")]
    [InlineData("XMLReader", ' ', "Xml Reader")]
    [InlineData("level_2_boss", ' ', "Level 2 Boss")]
    [InlineData("x2y", ' ', "X 2 Y")]
    [InlineData("_abc", '_', "_Abc")]
    public void A_name_becomes_a_title(string name, char separator, string expected) =>
        Assert.Equal(expected, name.ToTitleCaseInvariant(separator));
}
