using System.IO;
using System.Linq;
using Orvel.Content.Tests.Screens;

namespace Orvel.Content.Tests.Menu;

/// <summary>Folders that were played with earlier versions. When one goes out, play a little with it and put its folder beside them.</summary>
public sealed class OldSavesTests : StartedGameTest
{
    private readonly TemporaryFolder _folder;

    public OldSavesTests() : this(new TemporaryFolder())
    {
    }

    private OldSavesTests(TemporaryFolder folder) : base(folder.Path) => _folder = folder;

    [Theory]
    [InlineData("1.0.0", 3, 5, "Water", "Awesome Dragon Egg Party, My First Track")]
    public void All_that_a_child_had_is_there(string version, int sparksOfFirstCar, int sparksOfSecondCar, string lastReward, string tracks)
    {
        Bring(Path.Combine(AppContext.BaseDirectory, "Menu", "Saves", version));
        GoTo("MAIN_MENU");
        Assert.Equal(
            (sparksOfFirstCar, sparksOfSecondCar),
            (ProgressionHandler.GetTotalXP(eVehicleID.Razazi), ProgressionHandler.GetTotalXP(eVehicleID.Zovo)));
        Assert.True(GameStatus.Instance.RewardItemsContainer.GetRewardItem("Prototype" + lastReward)!.IsAvailable);
        var slots = GameStatus.Instance.StageDataManager.AllStageDatas.FindAll(static slot => !slot.IsEmpty);
        Assert.Equal(tracks, string.Join(", ", slots.Select(static slot => slot.StageName).Order()));
        Assert.All(slots, static slot => Assert.True(RaceResults.LoadRecord(slot.StageId)!.Duration > 0f));
        Preferences.Save();
        Assert.DoesNotContain("Damaged", File.ReadAllText(_folder["preferences.txt"]), StringComparison.Ordinal);
        Assert.Empty(Directory.GetFiles(_folder.Path, "*.damaged*", SearchOption.AllDirectories));
        Assert.Empty(Problems);
    }

    public override void Dispose()
    {
        base.Dispose();
        _folder.Dispose();
    }

    private void Bring(string played)
    {
        foreach (var file in Directory.GetFiles(Path.Combine(played, "data"), "*", SearchOption.AllDirectories))
        {
            var copy = _folder[Path.GetRelativePath(played, file)];
            Directory.CreateDirectory(Path.GetDirectoryName(copy)!);
            File.Copy(file, copy);
        }

        var entries = new Dictionary<string, PreferenceValue>();
        Assert.True(PreferenceText.Read(File.ReadAllBytes(Path.Combine(played, "preferences.txt")), entries));
        foreach (var (key, value) in entries)
            if (value.Kind == PreferenceKind.Text) Preferences.SetText(key, value.Text!);
            else if (value.Kind == PreferenceKind.Float) Preferences.SetFloat(key, value.Float);
            else Preferences.SetInt(key, value.Bits);
    }
}
