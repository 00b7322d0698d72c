using System.IO;
using System.Runtime.InteropServices;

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

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_backup_that_comes_back_read_only_is_played_on(bool belongsToAnother)
    {
        if (belongsToAnother && !OperatingSystem.IsLinux()) return;
        var id = Run();
        foreach (var file in Directory.GetFiles(_folder.Path, "*", SearchOption.AllDirectories)) File.SetAttributes(file, FileAttributes.ReadOnly);
        // Nothing is closed to the user "root" of a build machine.
        if (belongsToAnother) File.SetUnixFileMode(_folder.Path, (UnixFileMode)0b111_111_111);
        var self = belongsToAnother ? SetUserForFiles(12345) : 0;
        try
        {
            Assert.Equal(id, Run());
        }
        finally
        {
            if (belongsToAnother) SetUserForFiles(self);
        }

        using var engine = Start();
        Assert.Equal(2, engine.Preferences.GetInt("starts"));
        Assert.True(belongsToAnother || !new FileInfo(_folder["preferences.backup.txt"]).IsReadOnly);
    }

    public void Dispose() => _folder.Dispose();

    // For this thread alone; answers who it was.
    [DllImport("libc", EntryPoint = "setfsuid")]
    private static extern int SetUserForFiles(int user);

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
