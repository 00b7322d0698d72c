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
    public static CubeTexture Gradient(Color up, Color middle, Color down, int size = 32) =>
        Painted(size, way => way.Y > 0f ? Color.Lerp(middle, up, way.Y) : Color.Lerp(middle, down, -way.Y));

    /// <summary>Surroundings with a colour for each direction, painted when something first shows them.</summary>
    public static CubeTexture Painted(int size, Func<Vector3, Color> colorAt)
    {
        var sides = new Texture2D[6];
        for (var i = 0; i < 6; i++)
        {
            var side = i;
            sides[i] = new Texture2D(1, 1);
            sides[i].PaintLater(size, size, pixels => Paint(side, size, colorAt, pixels));
        }

        return new CubeTexture(sides);
    }

    private static void Paint(int side, int size, Func<Vector3, Color> colorAt, Span<byte> pixels)
    {
        var picture = new Texture2D(size, size);
        for (var y = 0; y < size; y++)
            for (var x = 0; x < size; x++)
                picture.SetPixel(x, y, colorAt(DirectionOf(side, (x + 0.5f) / size * 2f - 1f, (y + 0.5f) / size * 2f - 1f)));
        picture.Pixels.CopyTo(pixels);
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
