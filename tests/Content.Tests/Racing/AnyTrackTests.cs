using Orvel.Content.Pieces;
using Orvel.Content.Stages;
using Orvel.Content.Tracks;

namespace Orvel.Content.Tests.Racing;

public sealed class AnyTrackTests : RaceTest
{
    public static TheoryData<int> Seeds => [1, 2, 3, 4, 5, 6];

    [Theory, MemberData(nameof(Seeds))]
    public void A_track_of_any_pieces_can_be_finished(int seed)
    {
        var lines = Scribble(new RandomSource((ulong)seed));
        Begin(lines, 1.5f + seed % 3);
        DriveUntil(() => Mode.IsRaceOver, $"Nobody finished\n{lines}\n", 240f);
        Assert.Empty(Problems);
    }

    // As a child builds: whatever fits next, either way round, and a gap behind a ramp.
    private static string Scribble(RandomSource random)
    {
        var steps = new List<Action<TrackLayout>>();
        for (var attempt = 0; attempt < 60 && steps.Count < 12; attempt++)
        {
            var piece = PieceTable.All[random.Range(1, PieceTable.All.Length)];
            var (isBackwards, gap) = (random.Range(0, 3) == 0, piece.Jump is var (least, most) && most > 0 ? random.Range(least, most + 1) : 0);
            steps.Add(layout => _ = isBackwards ? layout.AddBackwards(piece) : layout.Add(piece).Skip(gap));
            if (!Fits(Lay(steps))) steps.RemoveAt(steps.Count - 1);
        }

        return TrackLines.Of(Lay(steps));
    }

    private static TrackLayout Lay(List<Action<TrackLayout>> steps)
    {
        var layout = new TrackLayout(new Vector3(0.5f, 0f, 5f), 90f).Add(PieceTable.RaceStart, PieceTable.StraightShort);
        foreach (var step in steps) step(layout);
        return layout;
    }

    private static bool Fits(TrackLayout layout)
    {
        var taken = new HashSet<(int, int)>();
        foreach (var (piece, middle, turn, _) in layout.Pieces)
        {
            var (wide, deep) = turn % 180f == 0f ? (piece.Wide, piece.Deep) : (piece.Deep, piece.Wide);
            var (left, near) = (Numbers.RoundToInt(middle.X - (wide - 1) / 2f), Numbers.RoundToInt(middle.Z - (deep - 1) / 2f));
            if (left < 0 || near < 0 || left + wide > GameScene.Columns || near + deep > GameScene.Rows) return false;
            for (var tile = 0; tile < wide * deep; tile++)
                if (!taken.Add((left + tile % wide, near + tile / wide))) return false;
        }

        return true;
    }
}
