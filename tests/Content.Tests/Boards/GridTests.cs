using System.Linq;

namespace Orvel.Content.Tests.Boards;

public sealed class GridTests : BoardTest
{
    public GridTests() => OpenBuilder(StartInCorner);

    [Theory]
    [InlineData(0f, 0f, 1)]
    [InlineData(0.5f, 0f, 1)]
    [InlineData(0.51f, 0f, 2)]
    [InlineData(0f, 0.51f, 19)]
    [InlineData(-0.5f, 3f, 55)]
    [InlineData(17.5f, 11.5f, 216)]
    [InlineData(17.51f, 4f, -1)]
    [InlineData(3f, -0.6f, -1)]
    [InlineData(float.NaN, 2f, -1)]
    public void PointsLieOnTilesWhateverTheirHeight(float x, float z, int index) =>
        Assert.Equal(index, Stage.GridHandler.GetTileIndexFromWorldPosition(new Vector3(x, 100f, z)));

    [Fact]
    public void TheMiddleThatFilesAreMeasuredFromNeverMoves() => Assert.Equal(new Vector3(8.5f, 0f, 6f), Stage.Grid.GridMiddlePoint);

    [Theory]
    [InlineData(1, 1, "19 20 1 2")]
    [InlineData(36, 1, "53 54 35 36 17 18")]
    [InlineData(216, 0, "216")]
    [InlineData(40, -1, "")]
    public void NeighboursComeHighestRowFirstAndNeverWrapRound(int index, int radius, string tiles) =>
        Assert.Equal(tiles, string.Join(' ', Stage.Grid.GetProximityTiles(index, radius).Select(tile => tile.TileIndex)));

    [Theory]
    [InlineData(0f, 0f, 0.3f, 0.3f, "")]
    [InlineData(0f, 0f, 2f, 0f, "1 2 3")]
    [InlineData(0f, 0f, 1f, 2f, "1 19 20 38")]
    [InlineData(17f, 0f, 30f, 3f, "")]
    public void AStretchCrossesTheTilesAtItsBorders(float fromX, float fromZ, float toX, float toZ, string tiles) =>
        Assert.Equal(tiles, string.Join(' ', Stage.GridHandler.GetIntersectingTiles(new Vector3(fromX, 0f, fromZ), new Vector3(toX, 0f, toZ)).Order()));

    [Fact]
    public void TheNextTileLiesPastTheOpenEndOfTheRace()
    {
        MoveStart(4, 2);
        Assert.Equal(TileAt(4, 4), NextTile());
        Drop(Straight, 4, 5);
        Assert.Equal(TileAt(4, 7), NextTile());
        Drop(Straight, 4, 8);
        Drop(Short, 4, 10);
        Drop(Short, 4, 11);
        Assert.Null(NextTile());
    }

    [Theory]
    [InlineData(1f, 0f, 0f, true)]
    [InlineData(-1f, 0f, 0.5f, true)]
    [InlineData(0f, 0f, 1f, false)]
    [InlineData(0f, 1f, 0f, false)]
    public void ALaneSuitsCarsThatRunAlongIt(float x, float y, float z, bool suits)
    {
        Drop(Straight, 10, 6, 90f);
        Assert.True(TrackPathHelper.GetClosestTrackPath(new Vector3(10f, 0.5f, 6.22f), 0.1f, out var lane, out _, out var point, 0.01f));
        Assert.Equal(6.2f, point.Z, 0.01f);
        Assert.Equal(suits, TrackPathHelper.IsTrackPathDirectionalCompatible(lane!, point, new Vector3(x, y, z), 0.45f));
    }

    private Tile? NextTile()
    {
        Stage.RaceConfigurationManager.ValidateRaceConfiguration();
        return GridHelper.GetRaceEndNextTile(Stage.RaceConfigurationManager.ValidRacePath, Stage);
    }
}
