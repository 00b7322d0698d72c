using System.IO;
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

    public override void Dispose()
    {
        base.Dispose();
        _folder.Dispose();
    }
}
