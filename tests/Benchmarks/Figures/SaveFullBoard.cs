namespace Orvel.Benchmarks;

/// <summary>Until a full board is on the disk. At most 20 ms.</summary>
internal sealed class SaveFullBoard() : Figure("save-full-board", "ms")
{
    public override double Measure()
    {
        using var board = new FullBoard();
        return Time(20, board.Save);
    }
}
