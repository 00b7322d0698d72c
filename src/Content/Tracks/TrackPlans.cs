using Orvel.Content.Pieces;
using Orvel.Content.Stages;

namespace Orvel.Content.Tracks;

/// <summary>Tracks as they would be drawn on paper.</summary>
public static class TrackPlans
{
    private const int PixelsATile = 24;

    /// <summary>Places along a piece's road, so many tiles apart.</summary>
    public static List<Vector3> Dots(Piece piece, Vector3 middle, float turn, float step)
    {
        var points = piece.Road.Points;
        var dots = new List<Vector3>();
        var way = step / 2f;
        for (var i = 1; i < points.Length; i++)
        {
            var length = Vector3.Distance(points[i - 1], points[i]);
            for (; way < length; way += step)
                dots.Add(middle + Rotations.FromEuler(0f, turn, 0f).Rotate(Vector3.Lerp(points[i - 1], points[i], way / length)));
            way -= length;
        }

        return dots;
    }

    /// <summary>The board from above, for a track that was never in the builder to be photographed.</summary>
    public static Texture2D Draw(IEnumerable<TrackLine> lines)
    {
        const int Half = PixelsATile / 3;
        var plan = Texture2D.Filled(Palette.Floor, (GameScene.Columns + 2) * PixelsATile, (GameScene.Rows + 2) * PixelsATile);
        foreach (var line in lines)
        {
            if (PieceTable.Find(line.Id) is not { } piece) continue;
            foreach (var dot in Dots(piece, line.Middle + new Vector3(1.5f), line.Turn, 0.1f))
                for (var x = -Half; x <= Half; x++)
                    for (var y = -Half; y <= Half; y++)
                        if (x * x + y * y <= Half * Half) plan.SetPixel((int)(dot.X * PixelsATile) + x, (int)(dot.Z * PixelsATile) + y, Palette.Sky);
        }

        return plan;
    }
}
