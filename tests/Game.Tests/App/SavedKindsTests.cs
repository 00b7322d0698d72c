using Orvel.Framework.Tests.Foundation;

namespace Orvel.Game.Tests.Core;

/// <summary>What players have holds no code that could look a record up, so a kind that isn't listed couldn't be saved there.</summary>
public sealed class SavedKindsTests
{
    [Fact]
    public void Every_record_that_the_game_saves_is_listed()
    {
        HashSet<Type> saved = [.. GivenTypes.Of(typeof(RecordJson)), .. GivenTypes.Of(typeof(SavedRecords))];
        Assert.Contains(typeof(StageData), saved);
        Assert.Contains(typeof(RaceRecord), saved);
        Assert.DoesNotContain(saved, static kind => SavedKinds.Default.GetTypeInfo(kind) is null);
    }
}
