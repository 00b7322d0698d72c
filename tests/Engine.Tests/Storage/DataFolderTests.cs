using System.IO;

namespace Orvel.Engine.Tests.Storage;

public sealed class DataFolderTests : IDisposable
{
    private readonly TemporaryFolder _folder = new();

    [Theory]
    [InlineData("data", "file")]
    [InlineData("files", "file")]
    [InlineData("in-use", "folder")]
    [InlineData("preferences.txt", "folder")]
    [InlineData("preferences.txt", "huge")]
    [InlineData("preferences.backup.txt", "folder")]
    [InlineData("device-id.txt", "folder")]
    [InlineData("device-id.txt", "huge")]
    public void What_is_in_the_way_is_set_aside_and_saving_goes_on(string name, string kind)
    {
        if (kind == "folder") Directory.CreateDirectory(_folder[name]);
        else
            using (var file = File.Create(_folder[name])) file.SetLength(kind == "huge" ? 1 << 30 : 1);

        Assert.Equal(Run(), Run());
        Assert.True(Path.Exists(_folder[name + ".damaged1"]));
        using var engine = Start();
        Assert.Equal(2, engine.Preferences.GetInt("starts"));
    }

    [Fact]
    public void A_folder_that_cannot_be_written_is_not_taken_for_one_in_use()
    {
        File.WriteAllText(_folder["file"], "");
        Assert.Throws<DataFolderException>(() => FolderLock.TryTake(_folder["file/Zoomvale"]));
    }

    public void Dispose() => _folder.Dispose();

    private GameEngine Start() => new(new EngineOptions { DataFolder = _folder.Path, FixedStep = 0.02f });

    private string Run()
    {
        using var taken = FolderLock.TryTake(_folder.Path);
        using var engine = Start();
        engine.Preferences.SetInt("starts", engine.Preferences.GetInt("starts") + 1);
        Assert.True(taken is not null && Directory.Exists(engine.Device.PersistentFolder) && Directory.Exists(engine.Device.InternalFolder));
        return engine.Device.Id;
    }
}
