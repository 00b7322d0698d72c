namespace Orvel.Engine;

/// <summary>Six square pictures, seen from their middle: surroundings that shiny things reflect.</summary>
public sealed class CubeTexture : Texture
{
    /// <summary>Six pictures of one size: right, left, up, down, forward, back.</summary>
    public CubeTexture(Texture2D[] sides)
    {
        if (sides.Length != 6) throw new ArgumentException($"A cube has six sides, not {sides.Length}.", nameof(sides));
        Sides = sides;
        Width = Height = sides[0].Width;
        foreach (var side in sides)
            if (side.Width != Width || side.Height != Width)
                throw new ArgumentException($"Each side must be {Width} x {Width} pixels, as the first one.", nameof(sides));
    }

    internal Texture2D[] Sides { get; }

    /// <summary>Surroundings that fade from one colour below over one at eye level to one above.</summary>
    public static CubeTexture Gradient(Color up, Color middle, Color down, int size = 32)
    {
        var sides = new Texture2D[6];
        for (var side = 0; side < 6; side++)
        {
            sides[side] = new Texture2D(size, size);
            for (var y = 0; y < size; y++)
                for (var x = 0; x < size; x++)
                {
                    var height = DirectionOf(side, (x + 0.5f) / size * 2f - 1f, (y + 0.5f) / size * 2f - 1f).Y;
                    sides[side].SetPixel(x, y, height > 0f ? Color.Lerp(middle, up, height) : Color.Lerp(middle, down, -height));
                }
        }

        return new CubeTexture(sides);
    }

    private static Vector3 DirectionOf(int side, float x, float y) => Vector3.Normalize(side switch
    {
        0 => new Vector3(1f, y, -x),
        1 => new Vector3(-1f, y, x),
        2 => new Vector3(x, 1f, -y),
        3 => new Vector3(x, -1f, y),
        4 => new Vector3(x, y, 1f),
        _ => new Vector3(-x, y, -1f),
    });
}
