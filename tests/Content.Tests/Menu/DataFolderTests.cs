using System.Collections;
using System.IO;
using System.Linq;
using System.Runtime.InteropServices;
using Orvel.Content.Tests.Screens;

namespace Orvel.Content.Tests.Menu;

public sealed class DataFolderTests : StartedGameTest
{
    private readonly TemporaryFolder _folder;

    public DataFolderTests() : this(new TemporaryFolder())
    {
    }

    private DataFolderTests(TemporaryFolder folder) : base(folder.Path) => _folder = folder;

    [Fact]
    public void The_menu_says_once_that_progress_cant_be_saved()
    {
        Directory.CreateDirectory(_folder["preferences.txt.new"]);
        GoTo("MEMORY_WARNING_POPUP");
        GoTo("MAIN_MENU", "CLOSE");
        GoTo("COLLECTION", "GO_TO_COLLECTION");
        GoTo("MAIN_MENU", "GO_TO_MAIN_MENU");
        Host.RunSeconds(1f);
        Assert.Equal("MAIN_MENU", OpenView);
        ExpectError("The preferences can't be written");
    }

    [Fact]
    public void Tracks_for_a_folder_of_somebody_else_live_on_until_it_takes_them()
    {
        if (!OperatingSystem.IsLinux()) return;
        var tracks = Directory.CreateDirectory(Path.Combine(Device.PersistentFolder, FileSaveLoadHandler.SAVE_FILES_FOLDER)).FullName;
        foreach (var open in Directory.GetDirectories(_folder.Path, "*", SearchOption.AllDirectories).Append(_folder.Path))
            File.SetUnixFileMode(open, open == tracks ? (UnixFileMode)0b101_101_101 : (UnixFileMode)0b111_111_111);
        // Nothing is closed to the user "root" of a build machine.
        var self = SetUserForFiles(12345);
        try
        {
            GoTo("MEMORY_WARNING_POPUP");
            GoTo("MAIN_MENU", "CLOSE");
            foreach (var laps in (int[])[1, 2]) Assert.True(FileSaveLoadHandler.SaveFile("first", new Hashtable { ["laps"] = laps }));
            Assert.Equal(2.0, Convert.ToDouble(FileSaveLoadHandler.LoadDataToHashtable("first")!["laps"]));
            Assert.True(FileSaveLoadHandler.AreInReach(["first"]) && FileSaveLoadHandler.GetSaveNames().Contains("first"));
            GoTo("COLLECTION", "GO_TO_COLLECTION");
            GoTo("MAIN_MENU", "GO_TO_MAIN_MENU");
            Host.RunSeconds(1f);
            Assert.Equal("MAIN_MENU", OpenView);
            Assert.Empty(Directory.GetFiles(tracks));
        }
        finally
        {
            SetUserForFiles(self);
        }

        Assert.True(FileSaveLoadHandler.SaveFile("second", []));
        Assert.All((string[])["first.json", "second.json"], name => Assert.True(File.Exists(Path.Combine(tracks, name))));
        ExpectError("Tracks are kept in memory");
    }

    [Fact]
    public void With_little_space_left_the_player_hears_of_it_and_plays()
    {
        ((FixedPlatform)Device.Platform).Space = 50_000_000;
        GoTo("MAIN_MENU");
        Assert.StartsWith("Little space left|", Assert.Single(((FixedPlatform)Device.Platform).Messages));
        Assert.Empty(Problems);
    }

    [Fact]
    public void A_menu_that_nobody_touches_leaves_the_disk_alone()
    {
        GoTo("MAIN_MENU");
        Host.RunSeconds(15f);
        Preferences.Save();
        var files = Read();
        Host.RunSeconds(130f);
        Assert.Equal(files, Read());
        // The minutes that telemetry has counted come along with what happens next.
        Preferences.Save();
        Assert.Contains("\\\"TotalPlaytime\\\":2", Read().Now);

        (string Now, string Before) Read() => (File.ReadAllText(_folder["preferences.txt"]), File.ReadAllText(_folder["preferences.backup.txt"]));
    }

    // For this thread alone; answers who it was.
    [DllImport("libc", EntryPoint = "setfsuid")]
    private static extern int SetUserForFiles(int user);

    public override void Dispose()
    {
        base.Dispose();
        _folder.Dispose();
    }
}
