using System.IO;
using Orvel.Json;
using Orvel.Projects;

namespace Orvel.Framework.Tests.Foundation;

public sealed class JsonFileTests : EngineTest
{
    private readonly JsonFile _document;

    public JsonFileTests() => _document = DataAsset.Create<JsonFile>();

    [Fact]
    public void A_new_document_is_empty_until_its_table_is_asked_for()
    {
        Assert.False(_document.ContainsKey("a"));
        Assert.Empty(_document.GetAllKeys());
        Assert.Equal("", _document.ToJson() + _document.GetHash());
        Assert.Empty(_document.Values);
        Assert.Equal("{}", _document.ToJson());
    }

    [Fact]
    public void Values_are_read_by_kind_and_a_stored_null_is_no_missing_key()
    {
        _document.ParseFromString("""{":hash":"abc", "up":2.9, "down":-2.9, "huge":1e300, "flag":true, "none":null, "text":"t"}""");
        _document.ParseFromString("");
        Assert.Equal("abc", _document.GetHash());
        Assert.Equal(
            (2, -2, int.MaxValue, 7),
            (_document.GetIntValue("up"), _document.GetIntValue("down"), _document.GetIntValue("huge"), _document.GetIntValue("missing", 7)));
        Assert.Equal(2.9f, _document.GetFloatValue("up"));
        Assert.True(_document.GetBoolValue("flag"));
        Assert.Equal(
            (null, "t", "default"),
            (_document.GetStringValue("none", "default"), _document.GetStringValue("text"), _document.GetStringValue("missing", "default")));
        Assert.Null(_document.GetObjectValue("none", "default"));
        _document.ParseFromString("[1]");
        Assert.Empty(_document.Values);
    }

    [Theory]
    [InlineData("&#233;&#xE9;", "éé")]
    [InlineData("&#x41;&#66;", "AB")]
    [InlineData("&#abc;", "abc;")]
    [InlineData("&#12", "12")]
    [InlineData("&#x1F600;", "😀")]
    [InlineData("a & b &amp; c", "a & b &amp; c")]
    public void Character_references_are_replaced(string text, string expected)
    {
        _document.ParseFromString($$"""{"a":"{{text}}"}""");
        Assert.Equal(expected, _document.GetStringValue("a"));
    }

    [Theory]
    [InlineData("Configs/AgeGate_GooglePlay", "AgeGate")]
    [InlineData("Configs/A_B_C", "A")]
    [InlineData("Configs/Settings", "Settings")]
    [InlineData("/nowhere/Cached_2.json", "Cached")]
    public void The_key_is_the_file_name_up_to_the_first_underscore(string path, string key)
    {
        _document.Initialize(path);
        Assert.Equal(key, _document.FileKey);
        Assert.Empty(_document.GetAllKeys());
    }

    [Fact]
    public void A_document_comes_from_content_or_from_a_file()
    {
        Resources.Register("Configs/Built", () => new TextAsset("Built", """{"a":1}"""));
        _document.Initialize("Configs/Built");
        Assert.Equal(1, _document.GetIntValue("a"));

        var path = Path.Combine(Path.GetTempPath(), Path.GetRandomFileName());
        File.WriteAllText(path, """{"a":"é"}""", new System.Text.UTF8Encoding(true));
        _document.Initialize(path);
        File.Delete(path);
        Assert.Equal("é", _document.GetStringValue("a"));
    }

    [Fact]
    public void The_variant_for_the_platform_and_the_project_comes_first()
    {
        Assert.Null(JsonFile.DefaultPathWithKey("Gate"));
        foreach (var name in new[] { "Gate", "Gate_GooglePlay", "Gate_GooglePlay_zoom" })
            Resources.Register("Configs/" + name, () => new TextAsset(name, "{}"));
        Assert.Equal("Configs/Gate_GooglePlay", JsonFile.DefaultPathWithKey("Gate"));
        Assert.Equal("Configs/Gate", JsonFile.DefaultPathWithKey("Gate", false));
        Resources.Register("ProjectNaming/UniqueProjectIdentifier", () => new UniqueProjectIdentifier { Identifier = "zoom" });
        Assert.Equal("Configs/Gate_GooglePlay_zoom", JsonFile.DefaultPathWithKey("Gate"));
    }
}
