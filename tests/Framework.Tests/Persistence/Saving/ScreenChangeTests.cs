using System.IO;
using Orvel.Framework.Tests.App.Flow;
using Orvel.Saving;
using Orvel.Saving.FileStorage;

namespace Orvel.Framework.Tests.Persistence.Saving;

public sealed class ScreenChangeTests : FlowTest
{
    [Fact]
    public void Secure_values_are_on_the_disk_after_each_change_of_screen()
    {
        Open();
        SaveManager.Instance.AddEncryptedKey("laps");
        SaveManager.Instance.Save("laps", 3);
        Go("TO_B");
        Assert.Contains("\"laps\":3", File.ReadAllText(Path.Combine(AndroidFileStorage.InternalFilesPath!, "SaveManager", "appSaveFile.ssf")));
    }
}
