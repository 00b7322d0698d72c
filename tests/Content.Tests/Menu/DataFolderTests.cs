using System.IO;
using Orvel.Content.Tests.Screens;

namespace Orvel.Content.Tests.Menu;

public sealed class FullDiskTests : StartedGameTest
{
    private readonly TemporaryFolder _folder;

    public FullDiskTests() : this(new TemporaryFolder())
    {
    }

    private FullDiskTests(TemporaryFolder folder) : base(folder.Path) => _folder = folder;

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

    public override void Dispose()
    {
        base.Dispose();
        _folder.Dispose();
    }
}
