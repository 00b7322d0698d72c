namespace Orvel.Racing.Grids;

/// <summary>The supercharged tiles of one grid.</summary>
public sealed class SuperchargedTilesProgressionData
{
    /// <summary>Null until the tiles are chosen.</summary>
    public NewGridSetupAsset.SuperchargedTilePlacement? SuperchargedTilePlacement { get; set; }

    public List<int> DischargedTileIndexes { get; init; } = [];

    /// <param name="tile">The tile that the supercharged one stands on.</param>
    public void OnSuperchargedTileDischarged(Tile tile) => DischargedTileIndexes.Add(tile.TileIndex);
}
