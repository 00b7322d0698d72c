namespace Orvel.Content.Tests.Racing;

public sealed class AnyTrackTests : RaceTest
{
    public static TheoryData<int> Seeds => [1, 2, 3, 4, 5, 6];

    [Theory, MemberData(nameof(Seeds))]
    public void A_track_of_any_pieces_can_be_finished(int seed)
    {
        var lines = Scribble.Open(new RandomSource((ulong)seed), 12);
        Begin(lines, 1.5f + seed % 3);
        DriveUntil(() => Mode.IsRaceOver, $"Nobody finished\n{lines}\n", 240f);
        Assert.Empty(Problems);
    }
}
